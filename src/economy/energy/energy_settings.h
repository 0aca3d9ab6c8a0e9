#pragma once

#include "ads/ad_quantity_settings.h"
#include "values/most.h"
#include "values/reset_type_settings.h"

struct EnergySettings {
  int startingEnergy = {};
  int maxEnergy = {};
  float maxRechargeTimer = {};  // seconds for one energy
  int recoveryHCCost = {};      // gems for the first refill since the reset
  int recoveryHCAmount = {};
  float costMultiplier = {};  // each refill makes the next one so much dearer
  int maximumExtraEnergy = {};
  bool useZidezadePassIncentive = {};
  ResetTypeSettings currencyResetSettings = {};
  EnergyAdQuantitySettings adQuantitySettings = {};

  void OnDeserialized() const;  // refuses what no energy could be counted by

  bool operator==(const EnergySettings&) const = default;
  static constexpr auto fields = Fields(
      Field{"startingEnergy", &EnergySettings::startingEnergy, AtLeast(0), kMostOfACurrency},
      Field{"maxEnergy", &EnergySettings::maxEnergy, AtLeast(1), kMostOfACurrency},
      Field{"maxRechargeTimer", &EnergySettings::maxRechargeTimer},
      Field{"recoveryHCCost", &EnergySettings::recoveryHCCost, AtLeast(0), kMostOfACurrency},
      Field{"recoveryHCAmount", &EnergySettings::recoveryHCAmount, AtLeast(1), kMostOfACurrency},
      Field{"costMultiplier", &EnergySettings::costMultiplier, AtLeast(0)},
      Field{"maximumExtraEnergy", &EnergySettings::maximumExtraEnergy, AtLeast(0),
            kMostOfACurrency},
      Field{"useZidezadePassIncentive", &EnergySettings::useZidezadePassIncentive},
      Field{"currencyResetSettings", &EnergySettings::currencyResetSettings},
      Field{"adQuantitySettings", &EnergySettings::adQuantitySettings});
};
