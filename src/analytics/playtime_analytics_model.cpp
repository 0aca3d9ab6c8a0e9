/*
 * Adds up play time, currency and energy between reports, then sends them as three events. Sending
 * empties the sums of the interval, while the lifetime seconds and the completed orders go on
 * growing.
 */
#include "analytics/playtime_analytics_model.h"

#include <cstdlib>
#include <utility>

#include "analytics/played_records.h"
#include "analytics/session_events.h"
#include "toolkit/saturating_sum.h"
#include "values/currency_type.h"

void PlaytimeAnalyticsModel::UpdatePlaytime(int seconds) {
  currentMainPlaytime_ += seconds;
  data_.lifetimeMainPlaytime += seconds;
}

void PlaytimeAnalyticsModel::UpdateCurrency(CurrencyType type, int change) {
  // Whatever is not Hard is added to the sc sums.
  const bool isHard = type == CurrencyType::Hard;
  int& earned = isHard ? mainCurrencies_.hcEarned : mainCurrencies_.scEarned;
  int& spent = isHard ? mainCurrencies_.hcSpent : mainCurrencies_.scSpent;
  // The sign picks the side and the size is added: -30 adds 30 to spent. A change of 0 adds
  // nothing.
  AddTo(change > 0 ? earned : spent, std::abs(change));
}

void PlaytimeAnalyticsModel::AddTo(int& sum, int amount) { sum = SaturatingSum(sum, amount); }

void PlaytimeAnalyticsModel::SendAnalytics(DateTime firstOpen, int totalAdsWatched,
                                           int totalIapPurchases) {
  // Takes the sums and zeroes them in one step, before the first event is sent, so the next
  // interval starts empty.
  const CurrenciesData sums = std::exchange(mainCurrencies_, {});
  SessionEvents::PlayTime(analyticsManager_, firstOpen, totalAdsWatched, totalIapPurchases,
                          std::exchange(currentMainPlaytime_, 0), data_.lifetimeMainPlaytime,
                          ordersCompletedMain_);
  SessionEvents::PlaytimeEarned(analyticsManager_, sums.scEarned, sums.hcEarned, sums.energyEarned);
  SessionEvents::PlaytimeSpent(analyticsManager_, sums.scSpent, sums.hcSpent, sums.energySpent);
}
