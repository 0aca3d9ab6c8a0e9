/*
 * Holds the settings for gems: a price per minute for each tier and two fixed amounts. The field
 * tables tie each member to its name in the data and to its limits.
 */
#pragma once

#include <vector>

#include "base/fields.h"
#include "values/most.h"

// What it costs to hurry luggage of one tier.
struct HardCurrencyTierSettings {
  int tier = {};
  float cost = {};  // gems a minute

  bool operator==(const HardCurrencyTierSettings&) const = default;
  // Only the cost is bounded, at 0 from below; the tier takes any int.
  static constexpr auto fields = Fields(Field{"tier", &HardCurrencyTierSettings::tier},
                                        Field{"cost", &HardCurrencyTierSettings::cost, AtLeast(0)});
};

struct HardCurrencySettings {
  std::vector<HardCurrencyTierSettings> chestHCPerMinute = {};
  int initialHardCurrency = {};  // the gems of a new player
  int tutorialPrizeAmount = {};

  bool operator==(const HardCurrencySettings&) const = default;
  // The name in the data is "prizeAmount", not that of the member, so renaming the member is
  // harmless while changing the string is not.
  static constexpr auto fields =
      Fields(Field{"chestHCPerMinute", &HardCurrencySettings::chestHCPerMinute},
             Field{"initialHardCurrency", &HardCurrencySettings::initialHardCurrency, AtLeast(0),
                   kMostOfACurrency},
             Field{"prizeAmount", &HardCurrencySettings::tutorialPrizeAmount, AtLeast(0),
                   kMostOfACurrency});
};
