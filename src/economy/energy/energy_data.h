/*
 * The part of the save that holds energy, its recharge, and the refills bought or watched since
 * their last resets.
 */
#pragma once

#include "economy/resets/reset_type_data.h"

struct EnergyData {
  // Differs from 0, which is a real amount: a player who has spent everything must not get the
  // starting energy again.
  static constexpr int kNeverGiven = -1;

  int energy = {};
  DateTime lastRechargeTime = {};  // UTC; when the running period began
  int purchaseCount = {};          // refills for gems since the last reset
  int adPurchaseCount = {};
  ResetTypeData currencyResetData = {};
  ResetTypeData adResetData = {};
  // Kept as granted; the cap is applied when the maximum is read.
  int maximumEnergyIncrease = {};

  static EnergyData New() { return {.energy = kNeverGiven}; }

  bool operator==(const EnergyData&) const = default;
  static constexpr auto fields =
      Fields(Field{"energy", &EnergyData::energy},
             Field{"lastRechargeTime", &EnergyData::lastRechargeTime},
             Field{"purchaseCount", &EnergyData::purchaseCount},
             Field{"adPurchaseCount", &EnergyData::adPurchaseCount},
             Field{"currencyResetData", &EnergyData::currencyResetData},
             Field{"adResetData", &EnergyData::adResetData},
             Field{"maximumEnergyIncrease", &EnergyData::maximumEnergyIncrease});
};
