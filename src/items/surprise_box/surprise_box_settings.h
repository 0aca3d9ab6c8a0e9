/*
 * Holds which items are presents and what they can offer. The settings list presents by item id,
 * each with weighted groups of rewards; DrawOffer picks one group of the given item and returns
 * its rewards as a SurpriseBoxItemData. That offer travels with the item, while the groups stay in
 * the settings.
 */
#pragma once

#include <optional>
#include <vector>

#include "values/generic_reward_settings.h"

class IRandomProvider;

// What one present offers; drawn when it is made.
struct SurpriseBoxItemData {
  // A copy of the group's rewards, so a present already made keeps its offer when the settings
  // change.
  std::vector<GenericRewardSettings> rewards = {};

  bool operator==(const SurpriseBoxItemData&) const = default;
  static constexpr auto fields = Fields(Field{"rewards", &SurpriseBoxItemData::rewards});
};

struct SurpriseBoxItemGroupSettings {
  float chance = {};  // a weight
  std::vector<GenericRewardSettings> rewards = {};

  bool operator==(const SurpriseBoxItemGroupSettings&) const = default;
  // Weights need not add up to 1, but none may be negative.
  static constexpr auto fields =
      Fields(Field{"chance", &SurpriseBoxItemGroupSettings::chance, AtLeast(0)},
             Field{"rewards", &SurpriseBoxItemGroupSettings::rewards});
};

struct SurpriseBoxItemSettings {
  int itemId = {};
  std::vector<SurpriseBoxItemGroupSettings> possibleRewards = {};

  void OnDeserialized() const;  // refuses a present without any

  bool operator==(const SurpriseBoxItemSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"itemId", &SurpriseBoxItemSettings::itemId},
             Field{"possibleRewards", &SurpriseBoxItemSettings::possibleRewards});
};

struct SurpriseBoxSettings {
  static constexpr bool mayBeNull = true;

  std::vector<SurpriseBoxItemSettings> itemProperties = {};

  // None: that item is no present.
  std::optional<SurpriseBoxItemData> DrawOffer(int itemId, IRandomProvider& random) const;

  bool operator==(const SurpriseBoxSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"itemProperties", &SurpriseBoxSettings::itemProperties});
};
