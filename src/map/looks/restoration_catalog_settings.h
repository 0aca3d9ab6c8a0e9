/*
 * Describes the catalog of looks as the settings hold it: places by act, with their premium
 * options by uid and price. The field lists tie members to the keys of the settings, so a member
 * can be renamed freely but a key cannot.
 */
#pragma once

#include <optional>
#include <vector>

#include "map/act_id.h"
#include "values/generic_reward_settings.h"

// A look that is bought.
struct RestorationCustomizationOptionSettings {
  int restorationId = {};                            // its uid
  std::optional<CurrencyRewardSettings> price = {};  // none: free

  bool operator==(const RestorationCustomizationOptionSettings&) const = default;
  using Self = RestorationCustomizationOptionSettings;
  static constexpr auto fields = Fields(Field{"restorationID", &Self::restorationId},
                                        Field{"specialRestorationPrice", &Self::price});
};

struct RestorationSettings {
  ActId act = {};
  bool hasCustomization = {};
  // None and an empty list differ: HasPremiumSettings is true for an empty list, although no
  // option is found in it.
  std::optional<std::vector<RestorationCustomizationOptionSettings>> premiumOptions = {};

  bool operator==(const RestorationSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"restorationQuestID", &RestorationSettings::act},
             Field{"hasCustomization", &RestorationSettings::hasCustomization},
             Field{"specialRestorationsSettings", &RestorationSettings::premiumOptions});
};

// The places whose look the player chooses.
struct RestorationCatalogSettings {
  std::vector<RestorationSettings> places = {};

  bool operator==(const RestorationCatalogSettings&) const = default;
  static constexpr auto fields = Fields(Field{"settings", &RestorationCatalogSettings::places});
};
