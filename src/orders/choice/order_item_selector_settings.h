/*
 * Holds the settings that steer the choice of items: filter rules that decide what may be picked,
 * and two alternative sets of rules that score what is left. Both legacy and filter rules are flat
 * records with the members of all kinds side by side, and the type tells which of them are read.
 * The OnDeserialized checks make sure that a type is there, which the legacy scoring relies on.
 */
#pragma once

#include <optional>
#include <vector>

#include "base/ordered_set.h"
#include "orders/choice/order_item_selection_rule_settings.h"
#include "orders/choice/rule_type.h"

// Each kind needs a case in LegacyUtility, since a kind without one adds 0.
enum class OrderItemSelectionLegacyRuleType {
  AvoidItemRepetition,
  AvoidLevelRepetition,
  AvoidFamilyRepetition,
  // Reads rewardMultiplier and maxAbsenceCount.
  RewardLeastUsed,
  // Reads rewardMultiplier only, and multiplies it by the surplus of the item's family.
  ReduceBoardExcess,
  RandomNoise,
};

template <>
struct EnumNames<OrderItemSelectionLegacyRuleType> {
  using enum OrderItemSelectionLegacyRuleType;
  static constexpr EnumName all[] = {{"AvoidItemRepetition", AvoidItemRepetition},
                                     {"AvoidLevelRepetition", AvoidLevelRepetition},
                                     {"AvoidFamilyRepetition", AvoidFamilyRepetition},
                                     {"RewardLeastUsed", RewardLeastUsed},
                                     {"ReduceBoardExcess", ReduceBoardExcess},
                                     {"RandomNoise", RandomNoise}};
};

// A bonus or a penalty that is added to an item's score. Each kind reads its own members.
struct OrderItemSelectionLegacyRuleSettings {
  std::optional<RuleType<OrderItemSelectionLegacyRuleType>> type = {};  // there, once it was read
  // Taken off for each repetition above maxAllowedRepetitions, so a positive number is a penalty.
  float repetitionPunishmentAmount = {};
  int maxAllowedRepetitions = {};
  float rewardMultiplier = {};
  int maxAbsenceCount = {};
  // The noise lies between minus this and plus this.
  float noiseAmplitude = {};

  void OnDeserialized() const;

  bool operator==(const OrderItemSelectionLegacyRuleSettings&) const = default;
  using Self = OrderItemSelectionLegacyRuleSettings;
  static constexpr auto fields =
      Fields(Field{"type", &Self::type},
             Field{"repetitionPunishmentAmount", &Self::repetitionPunishmentAmount},
             Field{"maxAllowedRepetitions", &Self::maxAllowedRepetitions},
             Field{"rewardMultiplier", &Self::rewardMultiplier},
             Field{"maxAbsenceCount", &Self::maxAbsenceCount},
             Field{"noiseAmplitude", &Self::noiseAmplitude});
};

enum class OrderItemSelectorFilterRuleType {
  // Stands in for a type that is not there when the filter looks at a rule; such a rule lets
  // everything pass.
  Invalid = -1,
  MaxDistinctSourcesPerOrder,
  // Applies only while unlocked items are asked for; in the second round of a selection it lets
  // every item pass.
  GradualUnlock,
  MaxItemRepetitionsInAllOrders,
};

template <>
struct EnumNames<OrderItemSelectorFilterRuleType> {
  using enum OrderItemSelectorFilterRuleType;
  static constexpr EnumName all[] = {
      {"Invalid", Invalid},
      {"MaxDistinctSourcesPerOrder", MaxDistinctSourcesPerOrder},
      {"GradualUnlock", GradualUnlock},
      {"MaxItemRepetitionsInAllOrders", MaxItemRepetitionsInAllOrders}};
};

struct OrderItemSelectorFamilyUnlockSettings {
  // Its name in the settings is "id", unlike the member.
  int categoryId = {};
  int initialLevel = {};  // open from the start

  bool operator==(const OrderItemSelectorFamilyUnlockSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"id", &OrderItemSelectorFamilyUnlockSettings::categoryId},
             Field{"initialLevel", &OrderItemSelectorFamilyUnlockSettings::initialLevel});
};

// Takes items out of the choice. Each kind reads its own members.
struct OrderItemSelectorFilterRuleSettings {
  // Off by default: the filter skips a rule that is not switched on.
  bool isEnabled = {};
  std::optional<RuleType<OrderItemSelectorFilterRuleType>> type = {};  // there, once it was read
  // How many sources one order may draw on. At the limit, further picks have to share a source
  // with an earlier one.
  int maxDistinctSources = {};
  std::vector<OrderItemSelectorFamilyUnlockSettings> familyConfig = {};
  OrderedSet<int> forbiddenFamilies = {};  // forbidden to hold back: all their levels are open
  // Counts the pieces in all orders together with those already picked for this one. At 0 no item
  // passes.
  int maxItemRepetitions = {};

  void OnDeserialized() const;

  bool operator==(const OrderItemSelectorFilterRuleSettings&) const = default;
  using Self = OrderItemSelectorFilterRuleSettings;
  static constexpr auto fields =
      Fields(Field{"enabled", &Self::isEnabled}, Field{"type", &Self::type},
             Field{"maxDistinctSources", &Self::maxDistinctSources},
             Field{"familyConfig", &Self::familyConfig},
             Field{"forbiddenFamilies", &Self::forbiddenFamilies},
             Field{"maxItemRepetitions", &Self::maxItemRepetitions});
};

struct OrderItemSelectorSettings {
  int minimumItemLevel = {};
  int maximumItemLevel = {};
  // Compared with a new random number after each pick that leaves the order at or above its
  // minimum; a higher value makes for shorter orders.
  float completeOrderProbability = {};  // to stop after a pick, once the order is hard enough
  // Used by the segmented scores only; the legacy rules have a noise rule of their own. Scores lie
  // between 0 and 1, so an amplitude near 1 can drown the rules.
  float randomNoiseAmplitude = {};
  // Chooses between the two sets: with it legacyRules are added up, without it segmentRules are
  // multiplied. The filter rules hold either way.
  bool useLegacyRules = {};
  std::vector<OrderItemSegmentedRuleSettings> segmentRules = {};
  std::vector<OrderItemSelectionLegacyRuleSettings> legacyRules = {};
  // Each enabled rule works on what the ones before it have left.
  std::vector<OrderItemSelectorFilterRuleSettings> filterRules = {};

  bool operator==(const OrderItemSelectorSettings&) const = default;
  using Self = OrderItemSelectorSettings;
  static constexpr auto fields = Fields(
      Field{"minimumItemLevel", &Self::minimumItemLevel},
      Field{"maximumItemLevel", &Self::maximumItemLevel},
      Field{"completeOrderProbability", &Self::completeOrderProbability},
      Field{"randomNoiseAmplitude", &Self::randomNoiseAmplitude},
      Field{"useLegacyRules", &Self::useLegacyRules}, Field{"segmentRules", &Self::segmentRules},
      Field{"legacyRules", &Self::legacyRules}, Field{"filterRules", &Self::filterRules});
};
