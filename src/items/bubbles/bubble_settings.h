/*
 * Holds the bubble configuration: limits and shared terms in the general part, then chances and
 * prices by merged item. The spawner draws on both, and a burst uses expireItem. The fields tables
 * tie members to keys that at times differ in name, so renaming a member must leave its key as it
 * is.
 */
#pragma once

#include <optional>
#include <vector>

#include "values/generic_reward_settings.h"
#include "values/most.h"

struct BubbleGeneralSettings {
  // Compared with the bubbles now on the board; at 0 none comes.
  int maxConcurrentBubbles = {};
  int bubbleStacks = {};    // so many may come, and then there is a pause
  int bubbleRecharge = {};  // seconds of that pause
  int expireTime = {};      // seconds that a bubble lasts
  // Laid on the cell of a burst bubble; unset leaves the cell empty.
  std::optional<int> expireItem = {};
  int randomItem = {};  // what a bubble holds that is no copy
  DynamicCostType randomItemCostType = {};
  // Must be above zero unless the type is Ad or Free.
  std::optional<CurrencyRewardSettings> randomItemCostPrice = {};
  // Multiplies duplicateChance: 0.05 times 2 lets a draw of 0.1 pass. Below 1 it changes nothing,
  // as the plain chance is tested first.
  float smartSystemMultiplier = {};  // so much likelier is a copy that would help an order

  bool operator==(const BubbleGeneralSettings&) const = default;
  static constexpr auto fields = Fields(
      Field{"maxConcurrentBubbles", &BubbleGeneralSettings::maxConcurrentBubbles, kMostPieces},
      Field{"bubbleStacks", &BubbleGeneralSettings::bubbleStacks, kMostPieces},
      Field{"bubbleRecharge", &BubbleGeneralSettings::bubbleRecharge, AtLeast(0)},
      Field{"expireTime", &BubbleGeneralSettings::expireTime, AtLeast(0)},
      Field{"expireItem", &BubbleGeneralSettings::expireItem},
      Field{"randomItem", &BubbleGeneralSettings::randomItem},
      Field{"randomItemCostType", &BubbleGeneralSettings::randomItemCostType},
      Field{"randomItemCostAmount", &BubbleGeneralSettings::randomItemCostPrice},
      Field{"smartSystemMultiplier", &BubbleGeneralSettings::smartSystemMultiplier, AtLeast(0)});
};

// The bubbles after a merge that has made this item.
struct BubbleItemSettings {
  int itemId = {};
  // A draw at or below it gives a copy, so 1 is certain.
  float duplicateChance = {};
  DynamicCostType costType = {};
  std::optional<CurrencyRewardSettings> costPrice = {};
  // Tested with a second draw after the copy has failed: with a copy at 0.2 and this at 0.5, the
  // random item is chosen in 0.4 of the cases.
  float randomItemChance = {};

  bool operator==(const BubbleItemSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"item", &BubbleItemSettings::itemId},
             Field{"duplicateChance", &BubbleItemSettings::duplicateChance, AtLeast(0)},
             Field{"bubbleCostType", &BubbleItemSettings::costType},
             Field{"bubbleCostAmount", &BubbleItemSettings::costPrice},
             Field{"randomItemChance", &BubbleItemSettings::randomItemChance, AtLeast(0)});
};

struct BubbleSettings {
  BubbleGeneralSettings general = {};
  std::vector<BubbleItemSettings> items = {};

  bool operator==(const BubbleSettings&) const = default;
  static constexpr auto fields = Fields(Field{"generalSettings", &BubbleSettings::general},
                                        Field{"itemSettings", &BubbleSettings::items});
};

struct BubbleDeleteSettings {
  bool canDelete = {};

  bool operator==(const BubbleDeleteSettings&) const = default;
  static constexpr auto fields = Fields(Field{"canDelete", &BubbleDeleteSettings::canDelete});
};
