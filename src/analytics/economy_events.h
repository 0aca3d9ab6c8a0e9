#pragma once

#include "base/ordered_map.h"
#include "values/currency_type.h"
#include "values/energy_recovery_source.h"
#include "values/reward_source.h"

class IAnalyticsManager;

// What is reported of currency, energy, levels and Elbow grease.
struct EconomyEvents {
  using TapsByCost = OrderedMap<int, int>;

  // Whatever is not gems counts as coins.
  static void CurrencyObtained(IAnalyticsManager& analytics, CurrencyType type, int amount,
                               RewardSource source);
  static void CurrencyRemoved(IAnalyticsManager& analytics, CurrencyType type, int amount,
                              RewardSource source);
  static void HardCurrencyWalletSpend(IAnalyticsManager& analytics, CurrencySpentSource source,
                                      int amount);
  static void SoftCurrencyWalletSpend(IAnalyticsManager& analytics, CurrencySpentSource source,
                                      int amount);

  static void EnergyObtained(IAnalyticsManager& analytics, int amount, EnergyRecoverySource source);
  static void RestoreEnergy(IAnalyticsManager& analytics, int hardCurrency,
                            DynamicCostType costType, DynamicCostType costTypeUsed,
                            int availableAds);
  static void RefreshShop(IAnalyticsManager& analytics, int hardCurrency, DynamicCostType costType,
                          DynamicCostType costTypeUsed, int availableAds);
  // The times are seconds.
  static void AdExhausted(IAnalyticsManager& analytics, const char* adSource, int maxAds,
                          float totalResetTimer, float remainingResetTimer);

  static void LevelUp(IAnalyticsManager& analytics);
  static void SuperChargeBoosterUnlocked(IAnalyticsManager& analytics, int level);
  static void SuperChargeBoosterSourceTaps(IAnalyticsManager& analytics,
                                           const TapsByCost& successfulSourceTaps,
                                           const TapsByCost& noEnergySourceTaps, int adsWatched,
                                           int iapBought);
};
