/*
 * Describes the scoring rules as data: what to measure of an item, and how the measure becomes a
 * number from 0 to 1 that a named curve then reshapes. OrderItemSelectionRule is built from one
 * such description, and OrderItemSelector multiplies the results of the rules in the player's
 * segment.
 */
#pragma once

#include <string>
#include <vector>

#include "base/enum_names.h"
#include "base/fields.h"

// What a rule measures of an item. "Repetition" counts pieces in all generated orders, "SameOrder"
// those in the order that is being made.
enum class OrderItemSelectionRuleDomainType {
  LevelRepetitionCount,
  ItemRepetitionCount,
  FamilyRepetitionCount,
  SourceRepetitionCount,
  AbsenceCount,
  // The excess of the item's whole family, so items of one family get the same number.
  ItemValueSurplus,
  UsableItemValueSurplus,
  // The usable excess in units of the item's own value, held between 0 and 1.
  ItemAccountedValue,
  BoardSpaceUseCount,
  UsableBoardSpaceUseCount,
  // This one and the next three are flags, measured as 1 or 0.
  IsSecondaryDrop,
  IsIntermediateDrop,
  IsAutoDrop,
  IsMaxLevel,
  ItemLevel,
  // The level divided by the highest level that the family has on the main board.
  NormalizedItemLevel,
  SameOrderLevelRepetitionCount,
  SameOrderItemRepetitionCount,
  SameOrderFamilyRepetitionCount,
  SameOrderSourceRepetitionCount,
};

// OnDeserialized refuses a measure for which NameOf finds no name, so a new measure needs an entry
// here as well as a case in GetDomain, which throws without one.
template <>
struct EnumNames<OrderItemSelectionRuleDomainType> {
  using enum OrderItemSelectionRuleDomainType;
  static constexpr EnumName all[] = {
      {"LevelRepetitionCount", LevelRepetitionCount},
      {"ItemRepetitionCount", ItemRepetitionCount},
      {"FamilyRepetitionCount", FamilyRepetitionCount},
      {"SourceRepetitionCount", SourceRepetitionCount},
      {"AbsenceCount", AbsenceCount},
      {"ItemValueSurplus", ItemValueSurplus},
      {"UsableItemValueSurplus", UsableItemValueSurplus},
      {"ItemAccountedValue", ItemAccountedValue},
      {"BoardSpaceUseCount", BoardSpaceUseCount},
      {"UsableBoardSpaceUseCount", UsableBoardSpaceUseCount},
      {"IsSecondaryDrop", IsSecondaryDrop},
      {"IsIntermediateDrop", IsIntermediateDrop},
      {"IsAutoDrop", IsAutoDrop},
      {"IsMaxLevel", IsMaxLevel},
      {"ItemLevel", ItemLevel},
      {"NormalizedItemLevel", NormalizedItemLevel},
      {"SameOrderLevelRepetitionCount", SameOrderLevelRepetitionCount},
      {"SameOrderItemRepetitionCount", SameOrderItemRepetitionCount},
      {"SameOrderFamilyRepetitionCount", SameOrderFamilyRepetitionCount},
      {"SameOrderSourceRepetitionCount", SameOrderSourceRepetitionCount}};
};

// Maps a measure onto 0 to 1 and passes that through a curve.
struct OrderItemSelectionRuleSettings {
  OrderItemSelectionRuleDomainType domainType = {};
  std::string transformationType = {};  // the curve's name
  // May be larger than oneMapping, which makes small measures score high: with 5 here and 0 there,
  // a measure of 1 becomes 0.8. The two must differ, as their difference is a divisor.
  float zeroMapping = {};
  float oneMapping = {};

  void OnDeserialized() const;

  bool operator==(const OrderItemSelectionRuleSettings&) const = default;
  using Self = OrderItemSelectionRuleSettings;
  static constexpr auto fields =
      Fields(Field{"domainType", &Self::domainType},
             Field{"transformationType", &Self::transformationType},
             Field{"zeroMapping", &Self::zeroMapping}, Field{"oneMapping", &Self::oneMapping});
};

// The rules that hold from so many completed quests on. Their results are multiplied.
struct OrderItemSegmentedRuleSettings {
  int minQuestUnlock = {};
  // One rule is built from each, in this order, which the breakdown of a score follows.
  std::vector<OrderItemSelectionRuleSettings> segments = {};

  bool operator==(const OrderItemSegmentedRuleSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"minQuestUnlock", &OrderItemSegmentedRuleSettings::minQuestUnlock},
             Field{"segments", &OrderItemSegmentedRuleSettings::segments});
};
