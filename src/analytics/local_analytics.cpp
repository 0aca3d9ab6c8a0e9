/*
 * Keeps running counts of time, ads, purchases and rewards in a record handed in by reference, so
 * a change is in that record at once and the getters read it back from there. Where a method also
 * raises an event, it does so after the count has changed, and a listener that asks a getter sees
 * the new value.
 */
#include "analytics/local_analytics.h"

#include "options/game_global_settings.h"
#include "persistence/analytics_data.h"
#include "toolkit/clocks.h"

// Copies the last-played time out of the record before UpdateTotalPlayTime can overwrite it there,
// so the record must already be loaded when this object is built.
Analytics::Analytics(AnalyticsData& data, const IDateTimeProvider& deviceClock)
    : data_(data), deviceClock_(deviceClock), lastTimePlayedUtc_(data.lastTimePlayedUtc) {}

int Analytics::IAPBought() const { return data_.iapBought; }

void Analytics::OnIAPPurchased(CompletePurchaseData& purchase) {
  // The play time goes in as decimal text, before the event is raised, so that listeners get the
  // purchase with it. A purchase without additional data is still counted and announced.
  if (purchase.additionalData) {
    (*purchase.additionalData)[GameGlobalSettings::IAPAdditionalDataParams::INGAME_TIME_KEY] =
        std::to_string(data_.totalTimePlayed);
  }
  ++data_.iapBought;
  OnIAPPurchasedReceived.Raise(purchase);
}

int Analytics::TotalAdsWatched() const { return data_.totalAdsWatched; }

void Analytics::OnAdWatched() {
  ++data_.totalAdsWatched;
  OnAdWatchedReceived.Raise();
}

DateTime Analytics::FirstPlayTimeUtc() const {
  return DateTime::FromBinary(data_.firstPlayTimeUtcBinary);
}

long long Analytics::TotalTimePlayed() const { return data_.totalTimePlayed; }
long long Analytics::SessionTimePlayed() const { return data_.sessionTimePlayed; }

void Analytics::UpdateTotalPlayTime(long long seconds) {
  // Adds a step and announces the sum: 100 seconds on record and a step of 5 raise 105. Session
  // time is not touched here.
  data_.totalTimePlayed += seconds;
  data_.lastTimePlayedUtc = deviceClock_.UtcNow();
  OnTotalInGameTimeUpdated.Raise(data_.totalTimePlayed);
}

void Analytics::UpdateSessionTime(long long seconds) { data_.sessionTimePlayed += seconds; }
void Analytics::ResetSessionTime() { data_.sessionTimePlayed = 0; }

int Analytics::ItemsBought() const { return data_.itemsBought; }
int Analytics::TotalAdsDismissed() const { return data_.totalAdsDismissed; }
int Analytics::TimesRequestedReview() const { return data_.timesRequestedReview; }
void Analytics::OnItemBought() { ++data_.itemsBought; }
void Analytics::OnReviewRequested() { ++data_.timesRequestedReview; }

void Analytics::OnAdDismissed() {
  ++data_.totalAdsDismissed;
  OnAdDismissedReceived.Raise();
}

int Analytics::PassLifetimeRewardsClaimed() const { return data_.passLifetimeRewardsClaimed; }
int Analytics::DashLifetimeRewardsClaimed() const { return data_.dashLifetimeRewardsClaimed; }
int Analytics::FindingsLifetimeMilestonesUnlocked() const {
  return data_.findingsLifetimeTotalMilestonesUnlocked;
}
int Analytics::FindingsLifetimePremiumMilestonesUnlocked() const {
  return data_.findingsLifetimePremiumMilestonesUnlocked;
}
void Analytics::OnPassRewardClaimed() { ++data_.passLifetimeRewardsClaimed; }
void Analytics::OnDashRewardClaimed() { ++data_.dashLifetimeRewardsClaimed; }
void Analytics::OnFindingsTotalMilestoneUnlocked() {
  ++data_.findingsLifetimeTotalMilestonesUnlocked;
}
void Analytics::OnFindingsPremiumMilestoneUnlocked() {
  ++data_.findingsLifetimePremiumMilestonesUnlocked;
}
