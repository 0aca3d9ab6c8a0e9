/*
 * Answers questions about the player for event parameters by passing them on to the counters and
 * the progress that were set. The counter getters check for missing counters and give 0, so they
 * can be called before SetCounters.
 */
#include "analytics/play_statistics.h"

#include "analytics/local_analytics.h"
#include "toolkit/ids.h"

std::string ReportedBoard(int boardId) {
  return IsMainBoard(boardId) ? "MainBoard" : std::to_string(boardId);
}

// Calling it again replaces the earlier counters, and later answers come from the new ones.
void PlayStatistics::SetCounters(const IAnalytics& counters) { counters_ = counters; }

long long PlayStatistics::TotalTimePlayed() const {
  return counters_ ? counters_->TotalTimePlayed() : 0;
}
int PlayStatistics::TotalIAPPurchases() const { return counters_ ? counters_->IAPBought() : 0; }
int PlayStatistics::TotalAdsWatched() const { return counters_ ? counters_->TotalAdsWatched() : 0; }
int PlayStatistics::PassLifetimeRewardsClaimed() const {
  return counters_ ? counters_->PassLifetimeRewardsClaimed() : 0;
}
int PlayStatistics::DashLifetimeRewardsClaimed() const {
  return counters_ ? counters_->DashLifetimeRewardsClaimed() : 0;
}
int PlayStatistics::FindingsLifetimeMilestonesUnlocked() const {
  return counters_ ? counters_->FindingsLifetimeMilestonesUnlocked() : 0;
}
int PlayStatistics::FindingsLifetimePremiumMilestonesUnlocked() const {
  return counters_ ? counters_->FindingsLifetimePremiumMilestonesUnlocked() : 0;
}

std::string PlayStatistics::ActiveTags() const {
  std::string text;
  // Unknown progress looks the same here as a player without tags.
  if (!progress_) return text;
  for (const int tag : progress_->ActiveTags()) {
    // Puts the space between tags and not after the last: 7 and 9 give "7 9".
    if (!text.empty()) text += ' ';
    text += std::to_string(tag);
  }
  return text;
}

AnalyticsParameters PlayStatistics::GetGameDefaultParams() const {
  // Quests and orders need progress to be set, unlike the two counters below them.
  return {{"total_completed_quests", CompletedQuests()},
          {"total_completed_orders", CompletedOrders()},
          {"total_in_app_time", TotalTimePlayed()},
          {"total_iap_purchases", TotalIAPPurchases()}};
}
