/*
 * Declares the local counters as an interface and the class that keeps them in a record of the
 * save. Callers report what happened through the On... and Update... methods, and others read the
 * counts or subscribe to the events. Total and session time are advanced by separate calls, so
 * whoever measures time has to make both. The purchase and ad-watching parts come from the two
 * base interfaces.
 */
#pragma once

#include "ads/analytics.h"
#include "analytics/purchase_analytics.h"
#include "base/date_time.h"
#include "base/ref.h"

class IDateTimeProvider;
struct AnalyticsData;

// What was counted in this save: time, ads, purchases.
class IAnalytics : public IIAPLocalAnalytics, public ILocalAdsAnalytics {
 public:
  Event<> OnAdWatchedReceived;
  Event<> OnAdDismissedReceived;
  Event<long long> OnTotalInGameTimeUpdated;  // the new total, in seconds

  virtual DateTime FirstPlayTimeUtc() const = 0;
  virtual DateTime LastTimePlayedUtc() const = 0;   // of the run before this one
  virtual long long TotalTimePlayed() const = 0;    // seconds
  virtual long long SessionTimePlayed() const = 0;  // seconds
  // Takes the seconds since the last call, not a new total; the implementation also moves the
  // last-played time in the record on to now.
  virtual void UpdateTotalPlayTime(long long seconds) = 0;
  virtual void UpdateSessionTime(long long seconds) = 0;
  // Sets the session's seconds back to 0 and leaves the total as it is.
  virtual void ResetSessionTime() = 0;

  virtual int ItemsBought() const = 0;
  virtual int TotalAdsDismissed() const = 0;
  virtual int TimesRequestedReview() const = 0;
  virtual void OnItemBought() = 0;
  virtual void OnAdDismissed() = 0;
  virtual void OnReviewRequested() = 0;

  virtual int PassLifetimeRewardsClaimed() const = 0;
  virtual int DashLifetimeRewardsClaimed() const = 0;
  virtual int FindingsLifetimeMilestonesUnlocked() const = 0;
  virtual int FindingsLifetimePremiumMilestonesUnlocked() const = 0;
  virtual void OnPassRewardClaimed() = 0;
  virtual void OnDashRewardClaimed() = 0;
  virtual void OnFindingsTotalMilestoneUnlocked() = 0;
  virtual void OnFindingsPremiumMilestoneUnlocked() = 0;
};

class Analytics : public IAnalytics {
 public:
  // The time that was played is noted by the device's own clock.
  Analytics(AnalyticsData& data, const IDateTimeProvider& deviceClock);

  int IAPBought() const override;
  void OnIAPPurchased(CompletePurchaseData& purchase) override;
  int TotalAdsWatched() const override;
  void OnAdWatched() override;

  DateTime FirstPlayTimeUtc() const override;
  // Answers from the copy made at construction, as the field in the record moves on while the game
  // is played.
  DateTime LastTimePlayedUtc() const override { return lastTimePlayedUtc_; }
  long long TotalTimePlayed() const override;
  long long SessionTimePlayed() const override;
  void UpdateTotalPlayTime(long long seconds) override;
  void UpdateSessionTime(long long seconds) override;
  void ResetSessionTime() override;

  int ItemsBought() const override;
  int TotalAdsDismissed() const override;
  int TimesRequestedReview() const override;
  void OnItemBought() override;
  void OnAdDismissed() override;
  void OnReviewRequested() override;

  int PassLifetimeRewardsClaimed() const override;
  int DashLifetimeRewardsClaimed() const override;
  int FindingsLifetimeMilestonesUnlocked() const override;
  int FindingsLifetimePremiumMilestonesUnlocked() const override;
  void OnPassRewardClaimed() override;
  void OnDashRewardClaimed() override;
  void OnFindingsTotalMilestoneUnlocked() override;
  void OnFindingsPremiumMilestoneUnlocked() override;

 private:
  // Held by reference, as is the clock, so both must outlive this object.
  AnalyticsData& data_;  // of the save
  const IDateTimeProvider& deviceClock_;
  // Const, so it stays the same for the life of this object.
  const DateTime lastTimePlayedUtc_;
};
