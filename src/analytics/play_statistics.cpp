#include "analytics/play_statistics.h"

#include "analytics/local_analytics.h"

void PlayStatistics::SetCounters(const IAnalytics& counters) { counters_ = counters; }

long long PlayStatistics::TotalTimePlayed() const {
  return counters_ ? counters_->TotalTimePlayed() : 0;
}
int PlayStatistics::TotalIAPPurchases() const { return counters_ ? counters_->IAPBought() : 0; }
int PlayStatistics::TotalAdsWatched() const { return counters_ ? counters_->TotalAdsWatched() : 0; }

std::string PlayStatistics::ActiveTags() const {
  std::string text;
  if (!progress_) return text;
  for (const int tag : progress_->ActiveTags()) {
    if (!text.empty()) text += ' ';
    text += std::to_string(tag);
  }
  return text;
}

AnalyticsParameters PlayStatistics::GetGameDefaultParams() const {
  return {{"total_completed_quests", CompletedQuests()},
          {"total_completed_orders", CompletedOrders()},
          {"total_in_app_time", TotalTimePlayed()},
          {"total_iap_purchases", TotalIAPPurchases()}};
}
