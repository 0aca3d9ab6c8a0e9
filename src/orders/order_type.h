#pragma once

#include "base/enum_names.h"

enum class OrderType { OrderPool, RiggedOrder, SpecialOrder, TimedOrder, ConvenientOrder, None };

template <>
struct EnumNames<OrderType> {
  using enum OrderType;
  static constexpr EnumName all[] = {{"OrderPool", OrderPool},
                                     {"RiggedOrder", RiggedOrder},
                                     {"SpecialOrder", SpecialOrder},
                                     {"TimedOrder", TimedOrder},
                                     {"ConvenientOrder", ConvenientOrder},
                                     {"None", None}};
};

// The higher stands further left in the bar.
constexpr int GetSortingPriority(OrderType type) {
  switch (type) {
    case OrderType::SpecialOrder:
      return 3;
    case OrderType::TimedOrder:
      return 2;
    case OrderType::ConvenientOrder:
      return 1;
    default:
      return 0;
  }
}

// Where a generated order comes from; all other orders have none.
enum class SectionDifficulty { Invalid = -1, Easy, Medium, Hard, Expert };

template <>
struct EnumNames<SectionDifficulty> {
  using enum SectionDifficulty;
  static constexpr EnumName all[] = {
      {"Invalid", Invalid}, {"Easy", Easy}, {"Medium", Medium}, {"Hard", Hard}, {"Expert", Expert}};
};

// Tells the orders of one run of the game apart. Their ids do not: equal wishes have equal ids.
enum class OrderInstanceId : long long {};
