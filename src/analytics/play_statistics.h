#pragma once

#include <string>
#include <vector>

#include "analytics/analytics_services.h"
#include "base/ref.h"

class IAnalytics;

// How far the player has come, for the events that tell it. The features answer while a map is
// played.
class IPlayerProgress : public Referable {
 public:
  virtual ~IPlayerProgress() = default;
  virtual int CompletedQuests() const = 0;
  virtual int HighestQuestId() const = 0;
  virtual int CompletedOrders() const = 0;
  virtual int CurrentLevel() const = 0;
  virtual std::vector<int> ActiveTags() const = 0;  // by which players are told apart
};

std::string ReportedBoard(int boardId);  // MainBoard, or the number of another one

// What events tell besides their own values. Before a game is loaded the counters are 0; progress
// that nobody knows yet throws, and the event that asked for it is not sent.
class PlayStatistics {
 public:
  void SetCounters(const IAnalytics& counters);
  void SetProgress(const IPlayerProgress& progress) { progress_ = progress; }

  long long TotalTimePlayed() const;  // seconds
  int TotalIAPPurchases() const;
  int TotalAdsWatched() const;
  int PassLifetimeRewardsClaimed() const;
  int DashLifetimeRewardsClaimed() const;
  int FindingsLifetimeMilestonesUnlocked() const;
  int FindingsLifetimePremiumMilestonesUnlocked() const;

  int CompletedQuests() const { return progress_->CompletedQuests(); }
  int HighestQuestId() const { return progress_->HighestQuestId(); }
  int CompletedOrders() const { return progress_->CompletedOrders(); }
  int CurrentLevel() const { return progress_->CurrentLevel(); }
  std::string ActiveTags() const;  // "12 40"; empty when there are none

  AnalyticsParameters GetGameDefaultParams() const;  // with which many events begin

 private:
  Ref<const IAnalytics> counters_;
  Ref<const IPlayerProgress> progress_;
};
