/*
 * Reports unlocked levels and the taps counted so far, and holds the tap report back until a level
 * is unlocked. Sending does not clear the counts, so a later report includes the earlier taps.
 */
#include "economy/super_charge/super_charge_analytics_model.h"

#include "analytics/economy_events.h"
#include "analytics/local_analytics.h"
#include "base/log.h"
#include "economy/super_charge/super_charge.h"

void SuperChargeAnalyticsModel::UpdateModel(const ISuperChargeModel& model) {
  isEnabled_ = model.IsEnabled();
}

void SuperChargeAnalyticsModel::SendBoosterUnlockedAnalytics(int levelId) {
  // UpdateModel may have stored false before this unlock; without this line the tap report would
  // stay held back.
  isEnabled_ = true;
  EconomyEvents::SuperChargeBoosterUnlocked(analytics_, levelId);
}

void SuperChargeAnalyticsModel::SendSourceTapsAnalytics() {
  if (!isEnabled_) return LogError("No super charge model found.");
  if (!*isEnabled_) return;
  EconomyEvents::SuperChargeBoosterSourceTaps(analytics_, successfulTaps_, noEnergyTaps_,
                                              counters_.TotalAdsWatched(), counters_.IAPBought());
}
