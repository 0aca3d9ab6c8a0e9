/*
 * Tests the purchase times, the user properties sent to the backend and the calculations on closed
 * days. The fixture joins the real provider, manager and counters to small fakes, whose events the
 * tests raise by hand. Buy plays a whole purchase, and Sent returns the properties that reached
 * the service since it was last called.
 */
#include <gmock/gmock.h>

#include "ads/testing/fake_ads.h"
#include "analytics/analytics_journal.h"
#include "analytics/local_analytics.h"
#include "analytics/player_engagement_model.h"
#include "analytics/session_time_model.h"
#include "analytics/testing/fake_categories.h"
#include "online/firebase_analytics.h"
#include "persistence/analytics_data.h"
#include "shop/products/iap_product_model.h"
#include "shop/purchases/store_listener.h"
#include "shop/purchases/user_iap_data.h"
#include "shop/reports/player_categorization_game_interaction_model.h"
#include "shop/reports/user_properties_manager.h"
#include "toolkit/testing/manual_clock.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct ReportedStore : IVantorelStoreListener {
  bool Initialized() const override { return true; }
  void InitiatePurchase(const std::string&, PurchaseNote) override {}
  void RestorePurchase() override {}
};

struct ReportedProducts : IIAPProductManagerModel {
  std::vector<std::unique_ptr<IAPProductModel>> models;
  const std::vector<std::unique_ptr<IAPProductModel>>& IAPModels() const override { return models; }
};

struct ReportedSessions : ISessionTimeModel {
  std::vector<DailySessionData> closedDays;
  int TotalSessions() const override { return 4; }
  std::vector<DailySessionData> GetClosedDays() const override { return closedDays; }
  void Initialize() override {}
  void HandlePause(bool) override {}
};

struct ReportedEngagement : IPlayerEngagementModel {
  int DaysPlayedGame() const override { return 3; }
  void Initialize() override {}
};

struct ReportedProperties : IAnalyticsService {
  std::vector<std::string> sent;  // total_purchases=1
  void SetAnalyticsCollectionEnabled(bool) override {}
  void SetUserProperty(const std::string& name, const std::optional<std::string>& value) override {
    sent.push_back(name + "=" + value.value_or(""));
  }
};

// A player who buys and watches.
class PurchaseReports : public testing::Test {
 protected:
  // The first play time is the clock's start, so days are counted from there. The store's price of
  // 4.99 differs from the 5 in the settings, which shows which of them the revenue is summed from.
  PurchaseReports() {
    data.firstPlayTimeUtcBinary = clock.UtcNow().ToBinary();
    products.models.push_back(std::make_unique<IAPProductModel>(
        StoreProduct{"gems", "4,99 €", 4.99, "EUR"}, ProductSettings{"gems", 5}));
  }

  // Keeps the order of a real purchase: the record is in the list and counted before the event is
  // raised, because the listeners read both. The counters also write the playing time into the
  // record's note, so additionalData starts as an empty map and not as absent. A failed purchase
  // gets no further than the list.
  void Buy(const char* productId, bool success = true) {
    CompletePurchaseData purchase = {.productId = productId,
                                     .dateCompleted = clock.UtcNow(),
                                     .additionalData = OrderedMap<std::string, std::string>(),
                                     .success = success};
    purchases.completePurchases.push_back(std::move(purchase));
    if (!success) return;
    analytics.OnIAPPurchased(purchases.completePurchases.back());
    store.OnPurchaseComplete.Raise(purchases.completePurchases.back());
  }
  // Empties the list as it returns it, so each expectation sees only what is new.
  std::vector<std::string> Sent() { return std::exchange(service.sent, {}); }

  ManualDateTimeProvider clock;
  AnalyticsData data = {};
  Analytics analytics{data, clock};
  UserIAPData purchases;
  ReportedStore store;
  ReportedProducts products;
  ReportedSessions sessions;
  ReportedEngagement engagement;
  FakeAds ads;
  ReportedProperties service;
  FirebaseUserPropertyManager properties{service};
  UserPropertiesData revenue;
  IAPPurchaseInfoProvider info{clock, purchases, store};
  // Declared last, as it takes references to the members above.
  UserPropertiesManager manager{analytics, revenue,    info,     products,
                                ads,       properties, sessions, engagement};
};

// Play runs from 10:00 to 20:00, which leaves 14 hours between one day and the next.
DailySessionData Day(int day, int seconds, int sessions = 1) {
  return {.totalSessionsPerDay = sessions,
          .totalTimePlayedPerDay = seconds,
          .firstSessionTime = DateTime(2025, 1, day, 10),
          .lastSessionTime = DateTime(2025, 1, day, 20)};
}

}  // namespace

TEST_F(PurchaseReports, FailedPurchasesDontCount) {
  EXPECT_EQ(info.GetFirstPurchaseTimeOrDefault(), DateTime());
  Buy("gems", false);
  EXPECT_EQ(info.GetLastPurchaseTimeOrDefault(), DateTime());
  EXPECT_EQ(info.GetLastPurchaseIngameTimeOrDefault(), -1);

  FakeCategories categories;
  const PlayerCategorizationGameInteractionModel interaction(info, categories);
  const DateTime first = clock.UtcNow();
  data.totalTimePlayed = 60;
  Buy("gems");
  clock.Advance(TimeSpan::FromHours(1));
  data.totalTimePlayed = 90;
  Buy("gems");
  Buy("gems", false);
  // Two of the three purchases made since the subscription succeeded; the failed one raises
  // nothing.
  EXPECT_EQ(categories.purchases, 2);
  EXPECT_EQ(info.GetFirstPurchaseTimeOrDefault(), first);
  EXPECT_EQ(info.GetLastPurchaseTimeOrDefault(), clock.UtcNow());
  EXPECT_EQ(info.GetFirstPurchaseIngameTimeOrDefault(), 60);
  EXPECT_EQ(info.GetLastPurchaseIngameTimeOrDefault(), 90);
  EXPECT_EQ(info.GetSecondsPassedFromLastPurchase(first), 3600);

  // Only that one purchase is asked, even if it knows nothing.
  (*purchases.completePurchases[1].additionalData)["ingame_time"] = "60s";
  // Index 1 is the first success, since the failed purchase from the start is at 0. The later
  // success does have a time, but it isn't used instead.
  EXPECT_EQ(info.GetFirstPurchaseIngameTimeOrDefault(), -1);
  purchases.completePurchases[1].additionalData.reset();
  EXPECT_EQ(info.GetFirstPurchaseIngameTimeOrDefault(), -1);
}

TEST_F(PurchaseReports, TheBackendLearnsWhatThePlayerBringsIn) {
  manager.Initialize();
  // Before any purchase the times go out as -1, while the days, counts and revenue are not sent at
  // all.
  EXPECT_THAT(Sent(), ElementsAre("first_purchase_time=-1", "last_purchase_time=-1",
                                  "total_sessions=4", "total_active_days=3"));

  // Two and a half days make day 2: the fraction is cut off.
  clock.Advance(TimeSpan::FromDays(2.5));
  data.totalTimePlayed = 600;
  Buy("gems");
  EXPECT_THAT(Sent(), ElementsAre("total_purchases=1", "total_purchases_revenue=5",
                                  "first_purchase_day=2", "first_purchase_time=600",
                                  "last_purchase_day=2", "last_purchase_time=600"));
  // No product model has this id, so the purchase is counted but brings no revenue. Its day and
  // time equal those already sent, so they aren't sent again.
  Buy("unknown");
  EXPECT_THAT(Sent(), ElementsAre("total_purchases=2"));

  analytics.OnAdWatched();
  ads.OnAdPaid.Raise({.value = 0.25});
  // An ad paid with 0 leaves the revenue at 0.25, and nothing is sent for it.
  ads.OnAdPaid.Raise({.value = 0});
  EXPECT_THAT(Sent(), ElementsAre("total_ad_viewed=1", "total_ad_viewed_revenue=0.25"));
  analytics.UpdateTotalPlayTime(1);
  EXPECT_THAT(Sent(), ElementsAre("total_ingame_time=601"));
  sessions.OnNewDaySessionStarted.Raise({Day(1, 100)});  // a Wednesday
  // Weekdays are numbered from Sunday as 0, so Wednesday is 3.
  EXPECT_THAT(Sent(), ElementsAre("most_active_days=3", "avg_session_time_day=100"));

  // Another map finds what was sent, and the save what nothing else keeps.
  UserPropertiesManager next(analytics, revenue, info, products, ads, properties, sessions,
                             engagement);
  // The second manager shares properties and revenue with the first, and no value has changed
  // since.
  next.RefreshAdProperties();
  EXPECT_THAT(Sent(), IsEmpty());
  EXPECT_EQ(revenue, (UserPropertiesData{5, 0.25}));
}

TEST(UserProperties, AreDrawnFromClosedDays) {
  EXPECT_EQ(MostActiveDays({}), "");
  // From Wednesday to Friday of the next week: only the last seven days count.
  std::vector<DailySessionData> days = {Day(1, 9000), Day(2, 9000), Day(3, 9000)};
  for (int day = 4; day <= 10; ++day) days.push_back(Day(day, day == 8 ? 50 : 10));
  // The 4th to the 10th count. Wednesday the 8th leads with 50 seconds; the others tie at 10 and
  // stay in order of date, from Saturday, 6, to Friday, 5. The 9000s of the first three days are
  // out.
  EXPECT_EQ(MostActiveDays(days), "3601245");
  days.resize(6);
  // With six days left, the 1st to the 6th, all of them count: the three with 9000 come first,
  // then Saturday, Sunday and Monday.
  EXPECT_EQ(MostActiveDays(days), "345601");

  // A day without sessions must not lead to a division by zero.
  EXPECT_EQ(AverageSessionTime({Day(1, 100, 0)}), 0);
  // 200 seconds in 3 sessions are 66.67, cut to 66: the average is over sessions, not days.
  EXPECT_EQ(AverageSessionTime({Day(1, 100, 2), Day(2, 100, 1)}), 66);
  EXPECT_EQ(AverageSessionGap({Day(1, 100)}), 0);
  // From 20:00 on the 1st to 10:00 on the 2nd is 14 hours, from the 2nd to the 4th 38; the mean is
  // 26 hours, or 93600 seconds. A single day has no gap and gives 0.
  EXPECT_EQ(AverageSessionGap({Day(1, 100), Day(2, 100), Day(4, 100)}), (14 + 38) * 3600 / 2);
}
