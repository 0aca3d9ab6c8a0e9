/*
 * Checks that values are sorted as unsigned numbers, 0, 1 and then -1, although the names are
 * listed in another order.
 */
#include "toolkit/enum_values.h"

#include <gmock/gmock.h>

namespace {
enum class Direction { Back = -1, Stay, Ahead };
}

template <>
struct EnumNames<Direction> {
  static constexpr EnumName all[] = {
      {"Back", Direction::Back}, {"Ahead", Direction::Ahead}, {"Stay", Direction::Stay}};
};

TEST(EnumValues, StandInTheirOrder) {
  EXPECT_THAT(GetValues<Direction>(),
              testing::ElementsAre(Direction::Stay, Direction::Ahead, Direction::Back));
}
