/*
 * Holds a remote table of item prices in gems, each with four factors. The base price has limits
 * in its field, the factors have none.
 */
#pragma once

#include <vector>

#include "base/fields.h"
#include "config/remote_facade.h"
#include "toolkit/nearly_equal.h"
#include "values/most.h"

// What an item is worth, in gems. The factors are only carried along.
struct EconomyItemSettings {
  int itemId = {};
  int baseItemGemPrice = {};
  float flashSalePriceMultiplier = {};
  float bubblePriceMultiplier = {};
  float randomTreasurePriceMultiplier = {};
  float bundlePriceMultiplier = {};

  // Written out because a defaulted comparison would see a change where factors differ by mere
  // rounding. A new member must be added here by hand as well as to the field list, or a change in
  // it goes unnoticed.
  bool operator==(const EconomyItemSettings& other) const {
    return itemId == other.itemId && baseItemGemPrice == other.baseItemGemPrice &&
           NearlyEqual(flashSalePriceMultiplier, other.flashSalePriceMultiplier) &&
           NearlyEqual(bubblePriceMultiplier, other.bubblePriceMultiplier) &&
           NearlyEqual(randomTreasurePriceMultiplier, other.randomTreasurePriceMultiplier) &&
           NearlyEqual(bundlePriceMultiplier, other.bundlePriceMultiplier);
  }
  using Self = EconomyItemSettings;
  static constexpr auto fields =
      Fields(Field{"itemId", &Self::itemId},
             Field{"baseItemGemPrice", &Self::baseItemGemPrice, AtLeast(0), kMostOfACurrency},
             Field{"flashSalePriceMultiplier", &Self::flashSalePriceMultiplier},
             Field{"bubblePriceMultiplier", &Self::bubblePriceMultiplier},
             Field{"randomTreasurePriceMultiplier", &Self::randomTreasurePriceMultiplier},
             Field{"bundlePriceMultiplier", &Self::bundlePriceMultiplier});
};

struct EconomyChartSettings {
  std::vector<EconomyItemSettings> settings = {};

  // Compares item by item in order through the operator above, so the same items in another order
  // are not equal.
  bool operator==(const EconomyChartSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"economyChartSettings", &EconomyChartSettings::settings});
};

using RemoteEconomyChartSettings = RemoteFacade<EconomyChartSettings, "economyChartSettings">;
