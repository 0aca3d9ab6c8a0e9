/*
 * Sends a struct of three value types through JSON and back, checking that each is written as a
 * string and which other forms are read.
 */
#include <gtest/gtest.h>

#include "base/date_time.h"
#include "base/fields.h"
#include "base/json.h"
#include "toolkit/semantic_version.h"
#include "toolkit/spare/number.h"

namespace {

struct Purse {
  Number coins = {};
  SemanticVersion version = {};
  DateTime openedAt = {};

  bool operator==(const Purse&) const = default;
  static constexpr auto fields =
      Fields(Field{"coins", &Purse::coins}, Field{"version", &Purse::version},
             Field{"openedAt", &Purse::openedAt});
};

}  // namespace

TEST(ValueTypesInJson, StandAsTexts) {
  const Purse purse = {
      Number(1234.5), {1, 30, 0}, DateTime(2024, 2, 29, 8, 30, 0, DateTimeKind::Utc)};
  const std::string text =
      R"({"coins":"1.2345E+3","version":"1.30.0","openedAt":"2024-02-29T08:30:00Z"})";
  EXPECT_EQ(ToJson(purse), text);
  EXPECT_EQ(FromJson<Purse>(text), purse);
  // Fields that hold their defaults are left out.
  EXPECT_EQ(ToJson(Purse()), "{}");
}

TEST(ValueTypesInJson, ReadNullsAndOnlyForANumberAlsoNumbers) {
  // A null leaves the default in place.
  EXPECT_EQ(FromJson<Purse>(R"({"coins":null,"version":null,"openedAt":null})"), Purse());
  // Number accepts bare JSON numbers because its JsonText sets readsNumbers.
  EXPECT_EQ(FromJson<Purse>(R"({"coins":1500})").coins, Number(1500));
  EXPECT_EQ(FromJson<Purse>(R"({"coins":-2.5})").coins, Number(-2.5));
  // A version must be a string, and one with all its parts, as the next line shows.
  EXPECT_THROW(FromJson<Purse>(R"({"version":1.5})"), FormatError);
  EXPECT_THROW(FromJson<Purse>(R"({"version":"1.5"})"), FormatError);
}
