#pragma once

#include <vector>

#include "base/fields.h"

class IRandomProvider;

struct LevelDecreaseChanceSettings {
  int lowerBy = {};
  float chance = {};  // a weight

  bool operator==(const LevelDecreaseChanceSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"lowerBy", &LevelDecreaseChanceSettings::lowerBy},
             Field{"chance", &LevelDecreaseChanceSettings::chance, AtLeast(0)});
};

// How much lower an item of one level is offered.
struct OfferLevelSettings {
  int itemLevel = {};
  int otherName = {};  // the level, where it is called "itemLevel"
  std::vector<LevelDecreaseChanceSettings> levelDecreaseChanceSettings = {};

  void OnDeserialized() {
    if (itemLevel == 0) itemLevel = otherName;
    otherName = 0;
  }

  bool operator==(const OfferLevelSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"level", &OfferLevelSettings::itemLevel},
             Field{"itemLevel", &OfferLevelSettings::otherName},
             Field{"levelDecreaseSettings", &OfferLevelSettings::levelDecreaseChanceSettings});
};

// What is offered to a player who wants `targetId`: that, or something a few levels below it. A
// level that the list lacks counts as its highest one, so an item may also be raised.
int ApplyLevelDowngrade(int targetId, const std::vector<int>& familyIds,
                        const std::vector<OfferLevelSettings>& levels, IRandomProvider& random);
