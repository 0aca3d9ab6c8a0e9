#include "analytics/playtime_analytics_model.h"

#include <utility>

#include "analytics/played_records.h"
#include "analytics/session_events.h"

void PlaytimeAnalyticsModel::UpdatePlaytime(int seconds) {
  currentMainPlaytime_ += seconds;
  data_.lifetimeMainPlaytime += seconds;
}

void PlaytimeAnalyticsModel::SendAnalytics(DateTime firstOpen, int totalAdsWatched,
                                           int totalIapPurchases) {
  const CurrenciesData sums = std::exchange(mainCurrencies_, {});
  SessionEvents::PlayTime(analyticsManager_, firstOpen, totalAdsWatched, totalIapPurchases,
                          std::exchange(currentMainPlaytime_, 0), data_.lifetimeMainPlaytime,
                          ordersCompletedMain_);
  SessionEvents::PlaytimeEarned(analyticsManager_, sums.scEarned, sums.hcEarned, sums.energyEarned);
  SessionEvents::PlaytimeSpent(analyticsManager_, sums.scSpent, sums.hcSpent, sums.energySpent);
}
