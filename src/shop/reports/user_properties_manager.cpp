/*
 * Keeps a set of named analytics properties about one player in step with the game. Counts and
 * times are read from other models and pushed on when their events fire; only the two revenue sums
 * are built up here, in the UserPropertiesData that the caller passes in. Initialize subscribes to
 * the events and then pushes the whole set once, so nothing is kept up to date before it has run.
 * The free functions at the end boil the list of closed days down to favourite weekdays, average
 * session and average pause between days.
 */
#include "shop/reports/user_properties_manager.h"

#include <algorithm>
#include <climits>

#include "ads/ad_manager.h"
#include "analytics/local_analytics.h"
#include "analytics/player_engagement_model.h"
#include "analytics/session_time_model.h"
#include "online/firebase_analytics.h"
#include "shop/products/iap_product_model.h"
#include "shop/reports/iap_purchase_info_provider.h"

namespace {

// An end before the start counts as day 0, so the result is never negative.
int DaysBetween(DateTime start, DateTime end) { return std::max((end - start).Days(), 0); }

// Casting a double outside the range of int is undefined, so the value is first held to that
// range. The cast then drops the fraction: 43200.9 becomes 43200.
int ToWhole(double value) { return static_cast<int>(std::clamp<double>(value, INT_MIN, INT_MAX)); }

}  // namespace

// The properties are fetched by name once and kept as references, as is data, so their owners must
// outlive this object. The template argument of each call has to match the type of the member that
// it initializes.
UserPropertiesManager::UserPropertiesManager(IAnalytics& analytics, UserPropertiesData& data,
                                             const IAPPurchaseInfoProvider& purchases,
                                             const IIAPProductManagerModel& products,
                                             const IAdManager& ads,
                                             FirebaseUserPropertyManager& properties,
                                             const ISessionTimeModel& sessions,
                                             const IPlayerEngagementModel& engagement)
    : analytics_(analytics),
      data_(data),
      purchases_(purchases),
      products_(products),
      ads_(ads),
      sessions_(sessions),
      engagement_(engagement),
      totalPurchases_(properties.GetOrCreate<int32_t>("total_purchases")),
      totalPurchasesRevenue_(properties.GetOrCreate<float>("total_purchases_revenue")),
      firstPurchaseDay_(properties.GetOrCreate<int32_t>("first_purchase_day")),
      firstPurchaseTime_(properties.GetOrCreate<int32_t>("first_purchase_time")),
      lastPurchaseDay_(properties.GetOrCreate<int32_t>("last_purchase_day")),
      lastPurchaseTime_(properties.GetOrCreate<int32_t>("last_purchase_time")),
      totalAdViewed_(properties.GetOrCreate<int32_t>("total_ad_viewed")),
      totalAdViewedRevenue_(properties.GetOrCreate<float>("total_ad_viewed_revenue")),
      totalSessions_(properties.GetOrCreate<int32_t>("total_sessions")),
      totalActiveDays_(properties.GetOrCreate<int32_t>("total_active_days")),
      totalIngameTime_(properties.GetOrCreate<int64_t>("total_ingame_time")),
      mostActiveDays_(properties.GetOrCreate<std::string>("most_active_days")),
      avgSessionTimeDay_(properties.GetOrCreate<int32_t>("avg_session_time_day")),
      avgSessionGap_(properties.GetOrCreate<int32_t>("avg_session_gap")) {}

// Call it once: a second call would subscribe the handlers again, and a purchase would then be
// added to the revenue twice. The full refresh comes last and covers what happened before anybody
// listened.
void UserPropertiesManager::Initialize() {
  subscriptions_ += analytics_.OnIAPPurchasedReceived.Subscribe(
      [this](const CompletePurchaseData& purchase) { HandlePurchase(purchase); });
  subscriptions_ += analytics_.OnAdWatchedReceived.Subscribe([this] { RefreshAdProperties(); });
  subscriptions_ += analytics_.OnTotalInGameTimeUpdated.Subscribe(
      [this](long long seconds) { totalIngameTime_.SetValue(seconds); });
  subscriptions_ +=
      ads_.OnAdPaid.Subscribe([this](const PaidAdDetails& details) { HandleAdPaid(details); });
  subscriptions_ +=
      sessions_.OnSessionStarted.Subscribe([this](int total) { totalSessions_.SetValue(total); });
  subscriptions_ += sessions_.OnNewDaySessionStarted.Subscribe(
      [this](const std::vector<DailySessionData>& closedDays) { RefreshDays(closedDays); });
  subscriptions_ += engagement_.OnEngagementUpdated.Subscribe(
      [this](int days) { totalActiveDays_.SetValue(days); });
  RefreshAllProperties();
}

void UserPropertiesManager::HandlePurchase(const CompletePurchaseData& purchase) {
  // A product that is not found adds nothing to the revenue, yet the refresh still runs, since the
  // number and the times of purchases come from elsewhere.
  const IAPProductModel* product = products_.Find(purchase.productId);
  if (product) data_.totalIAPRevenue += product->BaseUsdPrice();
  RefreshIAPProperties();
}

void UserPropertiesManager::HandleAdPaid(const PaidAdDetails& details) {
  // Added before the refresh, which reads the sum. That an ad was paid and that it was watched
  // arrive as separate events, and both end in RefreshAdProperties.
  data_.totalAdRevenue += details.value;
  RefreshAdProperties();
}

void UserPropertiesManager::RefreshAllProperties() {
  RefreshIAPProperties();
  RefreshAdProperties();
  totalSessions_.SetValue(sessions_.TotalSessions());
  totalActiveDays_.SetValue(engagement_.DaysPlayedGame());
  totalIngameTime_.SetValue(analytics_.TotalTimePlayed());
  RefreshDays(sessions_.GetClosedDays());
}

void UserPropertiesManager::RefreshIAPProperties() {
  // Purchase days are counted from the first play: a purchase exactly three days after it gives 3.
  const DateTime start = analytics_.FirstPlayTimeUtc();
  totalPurchases_.SetValue(analytics_.IAPBought());
  totalPurchasesRevenue_.SetValue(static_cast<float>(data_.totalIAPRevenue));
  firstPurchaseDay_.SetValue(DaysBetween(start, purchases_.GetFirstPurchaseTimeOrDefault()));
  firstPurchaseTime_.SetValue(purchases_.GetFirstPurchaseIngameTimeOrDefault());
  lastPurchaseDay_.SetValue(DaysBetween(start, purchases_.GetLastPurchaseTimeOrDefault()));
  lastPurchaseTime_.SetValue(purchases_.GetLastPurchaseIngameTimeOrDefault());
}

void UserPropertiesManager::RefreshAdProperties() {
  totalAdViewed_.SetValue(analytics_.TotalAdsWatched());
  // The sum stays a double in data_ and is narrowed only for the property, so the rounding to
  // float does not pile up from ad to ad.
  totalAdViewedRevenue_.SetValue(static_cast<float>(data_.totalAdRevenue));
}

void UserPropertiesManager::RefreshDays(const std::vector<DailySessionData>& closedDays) {
  mostActiveDays_.SetValue(MostActiveDays(closedDays));
  avgSessionTimeDay_.SetValue(AverageSessionTime(closedDays));
  avgSessionGap_.SetValue(AverageSessionGap(closedDays));
}

std::string MostActiveDays(const std::vector<DailySessionData>& closedDays) {
  struct Weekday {
    char digit;
    long long seconds;
  };
  std::vector<Weekday> weekdays;
  // Fewer than 7 entries all count; from 7 on it is the latest multiple of 7, so that with no day
  // missing each weekday counts equally often. Of 17 entries 17 / 7 * 7 = 14 are used, and the
  // loop skips the first 3.
  const size_t count = closedDays.size() < 7 ? closedDays.size() : closedDays.size() / 7 * 7;
  for (auto day = closedDays.end() - static_cast<long>(count); day != closedDays.end(); ++day) {
    const char digit = static_cast<char>('0' + static_cast<int>(day->firstSessionTime.Weekday()));
    auto known = std::ranges::find(weekdays, digit, &Weekday::digit);
    // The iterator is taken from insert because the vector may have moved its storage.
    if (known == weekdays.end()) known = weekdays.insert(known, {digit, 0});
    known->seconds += day->totalTimePlayedPerDay;
  }
  // Stable, so weekdays with equal time keep the order in which they first appeared. With 600
  // seconds for 1, 900 for 2 and 600 for 3 the text becomes 213.
  std::ranges::stable_sort(weekdays, std::greater(), &Weekday::seconds);
  std::string text;
  for (const Weekday& weekday : weekdays) text += weekday.digit;
  return text;
}

// Weighs by session, not by day: 600 seconds in one session and 600 in three give 1200 / 4 = 300,
// not the mean of 600 and 200. The fraction is dropped, and without sessions the result is 0
// instead of a division by zero.
int AverageSessionTime(const std::vector<DailySessionData>& closedDays) {
  long long seconds = 0;
  long long sessions = 0;
  for (const DailySessionData& day : closedDays) {
    seconds += day.totalTimePlayedPerDay;
    sessions += day.totalSessionsPerDay;
  }
  return sessions == 0 ? 0 : static_cast<int>(seconds / sessions);
}

// Measures from the last session of one entry to the first of the next, so the list must run from
// old to new. Three days have two gaps: 36000 and 50400 seconds give 86400 / 2 = 43200. The early
// return also keeps size() - 1 from being zero or wrapping round.
int AverageSessionGap(const std::vector<DailySessionData>& closedDays) {
  if (closedDays.size() < 2) return 0;
  double seconds = 0;
  for (size_t i = 1; i < closedDays.size(); ++i) {
    seconds += (closedDays[i].firstSessionTime - closedDays[i - 1].lastSessionTime).TotalSeconds();
  }
  return ToWhole(seconds / static_cast<double>(closedDays.size() - 1));
}
