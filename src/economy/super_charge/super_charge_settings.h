#pragma once

#include <optional>
#include <vector>

#include "catalog/board_item_type.h"
#include "values/feature_unlock_settings.h"
#include "values/most.h"

// One level of Elbow grease.
struct SuperChargeStateSettings {
  int levelId = {};
  int energyConsumed = {};     // by each tap; 0: one, as without it
  int levelsAddedToDrop = {};  // at most
  std::optional<FeatureUnlockSettings> featureUnlockSettings = {};

  bool operator==(const SuperChargeStateSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"levelId", &SuperChargeStateSettings::levelId},
             Field{"energyConsumed", &SuperChargeStateSettings::energyConsumed, AtLeast(0),
                   kMostOfACurrency},
             Field{"levelsAddedToDrop", &SuperChargeStateSettings::levelsAddedToDrop, AtLeast(0),
                   kMostPieces},
             Field{"featureUnlockSettings", &SuperChargeStateSettings::featureUnlockSettings});
};

struct SuperChargeSettings {
  std::vector<SuperChargeStateSettings> statesSettings = {};  // as they are offered
  std::vector<BoardItemType> forbiddenItems = {};             // generators that it leaves alone
  bool isPopupLevelChoiceAvailable = {};  // the button opens a popup instead of stepping

  void OnDeserialized() const;  // refuses an id that is used twice

  bool operator==(const SuperChargeSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"statesSettings", &SuperChargeSettings::statesSettings},
             Field{"forbiddenItems", &SuperChargeSettings::forbiddenItems},
             Field{"isPopupAvailable", &SuperChargeSettings::isPopupLevelChoiceAvailable});
};
