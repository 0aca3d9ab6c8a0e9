// What leaves the program is spelt exactly so, for others evaluate it.
#include <fmt/core.h>
#include <gmock/gmock.h>

#include <cstdlib>

#include "analytics/economy_events.h"
#include "analytics/item_events.h"
#include "analytics/live_ops_events.h"
#include "analytics/local_analytics.h"
#include "analytics/offer_events.h"
#include "analytics/order_events.h"
#include "analytics/prompt_events.h"
#include "analytics/quest_events.h"
#include "analytics/season_events.h"
#include "analytics/shop_events.h"
#include "analytics/testing/recorded_events.h"
#include "analytics/treasure_events.h"
#include "persistence/analytics_data.h"
#include "toolkit/testing/manual_clock.h"

using testing::ElementsAre;

namespace {

// Fixed answers that differ from one another, so that a report which reads the wrong one shows it
// in its text: 3 completed quests, 12 as the highest quest, 8 orders, level 5. Changing a number
// here means changing the expected texts below, such as "completed_orders":8.
struct PastProgress : IPlayerProgress {
  int CompletedQuests() const override { return 3; }
  int HighestQuestId() const override { return 12; }
  int CompletedOrders() const override { return 8; }
  int CurrentLevel() const override { return 5; }
  std::vector<int> ActiveTags() const override { return {}; }
};

// A player with a past, whose reports say to whom they go: 18 liveops_started {"total_…
class Reports : public RecordedEvents {
 public:
  // The four lifetime counters get neighbouring but different numbers, 31 to 34, because two
  // reports use the same parameter name for different counters: lifetime_rewards_claimed has to be
  // 31 for the pass and 32 for the Dash. Counters and progress are both set before a test can send
  // anything, for the builders of parameters read from them.
  Reports() {
    data_.totalTimePlayed = 600;
    data_.iapBought = 2;
    data_.passLifetimeRewardsClaimed = 31;
    data_.dashLifetimeRewardsClaimed = 32;
    data_.findingsLifetimeTotalMilestonesUnlocked = 33;
    data_.findingsLifetimePremiumMilestonesUnlocked = 34;
    Statistics().SetCounters(counters_);
    Statistics().SetProgress(progress_);
  }

  // Puts the numeric value of the sinks before the name, so that a comparison of texts also checks
  // where an event goes. An event for Firebase alone starts with "2 ", as in "2
  // dash_event_started". The parameters are handed on unbuilt and the base class records the
  // result.
  void SendEvent(std::string name, Sinks sinks, Build parameters) override {
    RecordedEvents::SendEvent(std::to_string(static_cast<int>(sinks)) + " " + name, sinks,
                              std::move(parameters));
  }
  // Calls the base class by name and so passes by the override above; such an event carries the
  // words "backend's " instead of a number. The parameters are complete already, so they are
  // wrapped in a function that ignores the statistics and returns a copy of them.
  void SendFirebaseEvent(std::string name, AnalyticsParameters parameters) override {
    RecordedEvents::SendEvent("backend's " + name, Sinks::Firebase,
                              [=](const PlayStatistics&) { return parameters; });
  }

 private:
  PastProgress progress_;
  ManualDateTimeProvider clock_;
  AnalyticsData data_ = {};
  // Has to stay below data_ and clock_, since members are initialised in the order of their
  // declaration and this one is built from both. The constructor body fills data_ only afterwards,
  // so the expected 600 seconds and 2 purchases rely on the counters reading data_ when they are
  // asked.
  Analytics counters_{data_, clock_};
};

// Two entries, so that both separators show in the text: "1001#2/2003#1" has # between id and
// amount and / between the entries. An empty map has to become an empty text, which the Dash case
// checks by passing {}.
const SeasonEvents::RewardAmounts kRewards = {{"1001", 2}, {"2003", 1}};
// Identifier, price and currency. The price goes out as the text "4.99" when the purchase succeeds
// and as "0" when it is declined, so a failed purchase adds nothing to the revenue.
const ReportedProduct kProduct = {"gems.small", 4.99, "EUR"};

}  // namespace

// Each case pairs one call with the complete list of events it has to cause, in their order.
// Parameters are compared as text, so their order, their names and the quotes that part a text
// from a number all count, and an event without parameters is just its name. A changed expectation
// here is a change for whoever reads the reports.
TEST(Reports, SayWhatTheyAlwaysSay) {
  const struct {
    std::function<void(IAnalyticsManager&)> report;
    std::vector<std::string> expected;
  } cases[] = {
      // Reminders and prompts.
      {[](auto& a) { PromptEvents::OpenLocalNotification(a, 3, DateTime(2025, 1, 6, 10)); },
       {R"(2 open_local_notification {"notification_id":3,"local_timestamp":1736157600})"}},
      {[](auto& a) { PromptEvents::NotificationsEnabledIOS(a); }, {"2 notifications_enabled"}},
      {[](auto& a) { PromptEvents::NotificationPopup(a, true); }, {"2 notification_popup_yes"}},
      {[](auto& a) { PromptEvents::NotificationPopup(a, false); }, {"2 notification_popup_no"}},
      {[](auto& a) { PromptEvents::ReviewPopup(a, true); }, {"2 review_popup_yes"}},
      {[](auto& a) { PromptEvents::ReviewPopup(a, false); }, {"2 review_popup_no"}},
      {[](auto& a) { PromptEvents::FeedbackPopup(a, true); }, {"2 feedback_popup_yes"}},
      {[](auto& a) { PromptEvents::FeedbackPopup(a, false); }, {"2 feedback_popup_no"}},

      // The shop.
      {[](auto& a) { ShopEvents::ShopTransactionResultSuccess(a, kProduct, 70); },
       {R"(26 transaction_iap {"product_id":"gems.small","purchase_result":"success",)"
        R"("revenue":"4.99","hc_current":70})",
        "8 transaction_iap_success"}},
      {[](auto& a) { ShopEvents::ShopTransactionResult(a, kProduct, "PaymentDeclined", 70); },
       {R"(26 transaction_iap {"product_id":"gems.small","purchase_result":"PaymentDeclined",)"
        R"("revenue":"0","hc_current":70})",
        "8 transaction_iap_PaymentDeclined"}},
      {[](auto& a) {
         // The cost on offer goes out by its name, CurrencyOrAd, while the one really used, an ad,
         // goes out as the number 2.
         EconomyEvents::RefreshShop(a, 70, DynamicCostType::CurrencyOrAd, DynamicCostType::Ad, 2);
       },
       {R"(2 click_refresh_shop {"current_hc":70,"cost_type":"CurrencyOrAd","currency_used":2,)"
        R"("available_ads":2})"}},
      {[](auto& a) {
         // Paid with hard currency, so currency_used is 1. This is the base for the next two
         // cases, which change how the item was paid.
         ShopEvents::BoughtItem(a, 1001, DynamicCostType::Currency, CurrencyType::Hard, false);
       },
       {R"(2 bought_item {"item_id":1001,"currency_used":1})"}},
      {[](auto& a) {
         // The kind of cost decides before the currency does: for an ad the report says 2,
         // although a currency, Soft, is passed as well.
         ShopEvents::BoughtItem(a, 1001, DynamicCostType::Ad, CurrencyType::Soft, false);
       },
       {R"(2 bought_item {"item_id":1001,"currency_used":2})"}},
      {[](auto& a) {
         // Currency and Hard gave 1 above, but here the last argument is true and the report says
         // -1 instead, so that flag outweighs the cost.
         ShopEvents::BoughtDailyItem(a, 1001, DynamicCostType::Currency, CurrencyType::Hard, true);
       },
       {R"(2 bought_daily_item {"item_id":1001,"currency_used":-1})"}},

      // Offers.
      {[](auto& a) { OfferEvents::BundleTrigger(a, "bundle.1"); },
       {R"(2 limited_time_offer_trigger {"total_iap_purchases":2,"product_id":"bundle.1"})"}},
      {[](auto& a) { OfferEvents::BundleOfferView(a, "bundle.1"); },
       {R"(2 limited_time_offer_view {"total_iap_purchases":2,"product_id":"bundle.1"})"}},
      {[](auto& a) { OfferEvents::BundleOpenButtonClicked(a, "bundle.1"); },
       {R"(2 limited_time_offer_click {"total_iap_purchases":2,"product_id":"bundle.1"})"}},
      {[](auto& a) { OfferEvents::BundleBuyButtonClicked(a, "bundle.1", "Raffle"); },
       {R"(2 limited_time_offer_buy {"total_iap_purchases":2,"product_id":"bundle.1",)"
        R"("bundle_type":"Raffle"})"}},

      // Storage.
      {[](auto& a) { ItemEvents::InventorySlotBuy(a, 3, 7); },
       {R"(2 inventory_slot_buy {"completed_quest":3,"inventory_slot":7})"}},

      // The treasure.
      {[](auto& a) { TreasureEvents::TreasureChanceOrderItemOffered(a, 1001, 0); },
       {R"(2 treasure_chance_item_offered {"board_id":"MainBoard","item_id":1001})"}},
      {[](auto& a) { TreasureEvents::TreasureChanceSourceItemOffered(a, 1001, 5); },
       {R"(2 treasure_chance_gift_offered {"board_id":"5","item_id":1001})"}},
      {[](auto& a) { TreasureEvents::TreasureChanceHCOffered(a, 0); },
       {R"(2 treasure_chance_HC_offered {"board_id":"MainBoard"})"}},
      {[](auto& a) {
         // Board 0 is written as "MainBoard", while board 5 in the case of the gift is written as
         // "5", so board_id is a text for both. Cost and currency go out by name here, unlike the
         // numbers of the shop. Dismiss and GotAll also have overloads without a board, which
         // report the highest quest, 12, and the completed quests, 3, instead.
         TreasureEvents::RandomTreasureOrderItemAwarded(a, 1001, DynamicCostType::Ad,
                                                        CurrencyType::Hard, 0);
       },
       {R"(2 treasure_chance_order_item_awarded {"board_id":"MainBoard","item_id":1001,)"
        R"("cost_type":"Ad","currency_type":"Hard"})"}},
      {[](auto& a) { TreasureEvents::RandomTreasureSourceItemAwarded(a, 0); },
       {R"(2 treasure_chance_source_item_awarded {"board_id":"MainBoard"})"}},
      {[](auto& a) { TreasureEvents::RandomTreasureHCAwarded(a, 0); },
       {R"(2 treasure_chance_hc_awarded {"board_id":"MainBoard"})"}},
      {[](auto& a) { TreasureEvents::RandomTreasureDismiss(a, 0); },
       {R"(2 treasure_chance_dismiss {"board_id":"MainBoard"})"}},
      {[](auto& a) { TreasureEvents::RandomTreasureGotAll(a, 0); },
       {R"(2 treasure_chance_got_all {"board_id":"MainBoard"})"}},
      {[](auto& a) { TreasureEvents::RandomTreasureDismiss(a); },
       {R"(2 treasure_chance_dismiss {"highest_quest_id":12,"completed_quests":3})"}},
      {[](auto& a) { TreasureEvents::RandomTreasureGotAll(a); },
       {R"(2 treasure_chance_got_all {"highest_quest_id":12,"completed_quests":3})"}},

      // The season pass and the Dash.
      {[](auto& a) { SeasonEvents::ZidezadePassEventStart(a, 7, 40); },
       {R"(2 zidezade_pass_started {"event_uid":7,"act_id":3,"total_in_app_time":600,)"
        R"("total_rewards_amount":40})"}},
      {[](auto& a) { SeasonEvents::ZidezadePassEventStandardGoldenTicket(a, 7, 9, 1.5, 26.25); },
       {R"(2 zidezade_pass_golden_ticket {"event_uid":7,"completed_quests":3,)"
        R"("total_in_app_time":600,"last_unlocked_reward":9,"event_days_passed":1.5,)"
        R"("event_days_left":26.25})"}},
      {[](auto& a) { SeasonEvents::ZidezadePassEventVariantGoldenTicket(a, 7, 9, 1.5, 26.25); },
       {R"(2 zidezade_pass_golden_ticket_super {"event_uid":7,"completed_quests":3,)"
        R"("total_in_app_time":600,"last_unlocked_reward":9,"event_days_passed":1.5,)"
        R"("event_days_left":26.25})"}},
      {[](auto& a) { SeasonEvents::ZidezadePassEventProgressionRewards(a, 7, 9, kRewards, true); },
       {R"(2 zidezade_pass_progression_rewards {"event_uid":7,"completed_quests":3,)"
        R"("completed_orders":8,"total_in_app_time":600,"reward_index":9,)"
        R"("reward_item_ids":"1001#2/2003#1","special_offer":true,"lifetime_rewards_claimed":31})"}},
      {[](auto& a) { SeasonEvents::DashEventStart(a, 7, 40); },
       {R"(2 dash_event_started {"event_uid":7,"act_id":3,"total_in_app_time":600,)"
        R"("total_rewards_amount":40})"}},
      {[](auto& a) { SeasonEvents::DashEventProgressionRewards(a, 7, 9, {}); },
       {R"(2 dash_event_progression_rewards {"event_uid":7,"completed_quests":3,)"
        R"("completed_orders":8,"total_in_app_time":600,"reward_index":9,"reward_item_ids":"",)"
        R"("lifetime_rewards_claimed":32})"}},

      // The Findings.
      {[](auto& a) { SeasonEvents::ScavengerHuntStarted(a, 7); },
       {R"(2 scavenger_hunt_started {"event_uid":7,"total_quests_completed":3,)"
        R"("total_orders_completed":8,"total_in_app_time":600})"}},
      {[](auto& a) { SeasonEvents::ScavengerHuntFirstInteraction(a, 7, 12.5f); },
       {R"(2 scavenger_hunt_first_interaction {"event_uid":7,"time_after_start":12.5,)"
        R"("total_quests_completed":3,"total_orders_completed":8,"total_in_app_time":600})"}},
      {[](auto& a) { SeasonEvents::ScavengerHuntFreeMilestone(a, 7, 4, kRewards); },
       {R"(2 scavenger_hunt_free_milestone {"event_uid":7,"track_milestone_index":4,)"
        R"("lifetime_total_milestones":33,"free_reward":"1001#2/2003#1",)"
        R"("total_quests_completed":3,"total_orders_completed":8,"total_in_app_time":600})"}},
      {[](auto& a) {
         // The braces fill PremiumMilestone by position. The three rewards at the end have the
         // same type, so swapping those fields would still compile; the different contents reveal
         // it, for HC#5 has to arrive as next_free_reward_1 and Energy#10 as next_free_reward_2.
         SeasonEvents::ScavengerHuntPremiumMilestone(
             a, 7, {2, 5, "IAP", 1.99, "EUR", kRewards, {{"HC", 5}}, {{"Energy", 10}}});
       },
       {R"(2 scavenger_hunt_premium_milestone {"event_uid":7,"paid_milestone_index":2,)"
        R"("track_milestone_index":5,"currency_type":"IAP","cost":1.99,"IAP_currency":"EUR",)"
        R"("premium_reward":"1001#2/2003#1","next_free_reward_1":"HC#5",)"
        R"("next_free_reward_2":"Energy#10","lifetime_paid_milestones":34,)"
        R"("total_quests_completed":3,"total_orders_completed":8,"total_in_app_time":600})"}},
      {[](auto& a) { SeasonEvents::ScavengerHuntCompleted(a, 7, 20, 12.5f, 3.5f, 6); },
       {R"(2 scavenger_hunt_completed {"event_uid":7,"total_track_size":20,)"
        R"("time_after_start":12.5,"time_remaining":3.5,"premium_milestone_size":6,)"
        R"("total_quests_completed":3,"total_orders_completed":8,"total_in_app_time":600})"}},
      {[](auto& a) { SeasonEvents::ScavengerHuntEnded(a, 7, 4, kRewards, 20); },
       {R"(2 scavenger_hunt_ended {"event_uid":7,"track_milestone_index":4,)"
        R"("last_rewards_claimed":"1001#2/2003#1","total_track_size":20,)"
        R"("total_quests_completed":3,"total_orders_completed":8,"total_in_app_time":600})"}},
  };
  for (const auto& [report, expected] : cases) {
    // A new recorder for each case, so that no event of an earlier case is left in the list that
    // is compared.
    Reports reports;
    report(reports);
    // Compares the whole list, so an event too many fails as surely as a missing one. A shop
    // transaction, for example, has to give two: transaction_iap with its parameters, then one
    // that carries the result in its name.
    EXPECT_EQ(reports.events, expected);
  }
}

// These reports share their sinks and their first six parameters, so a case holds only the name
// and what follows. The common part is written once in the check at the end, with 12 as the uid
// and 3 as the template.
TEST(Reports, LiveOpsBeginAllAlike) {
  // Spans of time are reported as seconds with a fraction: this one as 90.5 and the hour below as
  // 3600.0.
  const TimeSpan after = TimeSpan::FromSeconds(90.5);
  const TimeSpan left = TimeSpan::FromHours(1);
  const struct {
    std::function<void(IAnalyticsManager&)> report;
    const char* name;
    // Begins with a comma unless it is empty, because it is joined directly to the last common
    // parameter, before the closing brace.
    const char* more;
  } cases[] = {
      {[](auto& a) { LiveOpsEvents::OnInstructionsOpened(a, 12, 3); }, "liveops_howtoplay_open",
       ""},
      {[](auto& a) { LiveOpsEvents::OnInstructionsClosed(a, 12, 3); }, "liveops_howtoplay_close",
       ""},
      {[](auto& a) { LiveOpsEvents::OnLiveOpsStarted(a, 12, 3); }, "liveops_started", ""},
      {[=](auto& a) {
         // The extra parameter, round, comes ahead of time_after_start and auto_participate, which
         // here stand in the order opposite to that of the arguments.
         LiveOpsEvents::OnLiveOpsEngaged(a, 12, 3, after, true, {{"round", 1}});
       },
       "liveops_engagement", R"(,"round":1,"time_after_start":90.5,"auto_participate":true)"},
      {[=](auto& a) { LiveOpsEvents::OnLiveOpsCompleted(a, 12, 3, after, left); },
       "liveops_completed", R"(,"time_after_start":90.5,"time_remaining":3600.0)"},
      {[](auto& a) { LiveOpsEvents::OnLiveOpsEnded(a, 12, 3, false); }, "liveops_ended",
       R"(,"has_participated":false)"},
      {[](auto& a) {
         // Here the extra parameter comes last, behind has_participated, unlike in the engagement
         // report. The order belongs to each report and is not a common rule.
         LiveOpsEvents::OnLiveOpsEnded(a, 12, 3, true, {{"rank", 2}});
       },
       "liveops_ended", R"(,"has_participated":true,"rank":2)"},
      {[=](auto& a) {
         // The extra rank comes before round_index again, and the time passed is named
         // time_after_round_start, not time_after_start.
         LiveOpsEvents::OnLiveOpsRoundEnded(a, 12, 3, 4, after, left, {{"rank", 2}});
       },
       "liveops_round_ended",
       R"(,"rank":2,"round_index":4,"time_after_round_start":90.5,"time_remaining":3600.0)"},
      {[](auto& a) { LiveOpsEvents::OnBoardEventFamilyProgression(a, 12, 3, 5); },
       "board_event_progression_rewards", R"(,"milestone_reached":5)"},
      {[](auto& a) { LiveOpsEvents::OnLiveOpsAlbumCardCollected(a, 12, 3, 101, 2); },
       "album_event_card_progression", R"(,"card_acquired":101,"card_repetitions":2)"},
      {[](auto& a) { LiveOpsEvents::OnLiveOpsAlbumPageCompleted(a, 12, 3, 6); },
       "album_event_page_progression", R"(,"page_completed":6)"},
      {[](auto& a) { LiveOpsEvents::OnLiveOpsAlbumCompleted(a, 12, 3, 9, true); },
       "album_event_total_progression", R"(,"page_completed":9,"is_prestige":true)"},
      // What is said already cannot be changed by what comes with it.
      {[](auto& a) {
         // Both extras clash with what the report says itself: template_id 4 against 3, and
         // has_participated false against true. The report's own values have to win, and neither
         // name may appear a second time.
         LiveOpsEvents::OnLiveOpsEnded(a, 12, 3, true,
                                       {{"template_id", 4}, {"has_participated", false}});
       },
       "liveops_ended", R"(,"has_participated":true)"},
      {[=](auto& a) {
         // The clashing extra is added first here, so its place remains but its value is replaced:
         // auto_participate comes before time_after_start, and says true although the extra said
         // false. Compare the engagement case with round, where it comes last.
         LiveOpsEvents::OnLiveOpsEngaged(a, 12, 3, after, true, {{"auto_participate", false}});
       },
       "liveops_engagement", R"(,"auto_participate":true,"time_after_start":90.5)"},
  };
  for (const auto& [report, name, more] : cases) {
    Reports reports;
    report(reports);
    // Demands exactly one event. For liveops_started the last part is empty, so the text ends
    // right after "template_id":3 with the closing brace.
    EXPECT_THAT(reports.events,
                ElementsAre("18 " + std::string(name) +
                            R"( {"total_completed_quests":3,"total_completed_orders":8,)"
                            R"("total_in_app_time":600,"total_iap_purchases":2,"liveops_uid":12,)"
                            R"("template_id":3)" +
                            more + "}"));
  }
}

// The difficulty is rounded to a whole number, filled up to two digits and grouped by thousands:
// 5.4 becomes "05" and 1234.6 becomes "1,235" or "1.235". The region counts as well as the
// language, for es_ES groups with a point and es_MX with a comma. A name that means nothing gives
// the comma.
TEST(Reports, AnOrdersDifficultyIsWrittenAsOnThePlayersSystem) {
  const struct {
    const char* language;
    float difficulty;
    const char* text;
  } cases[] = {{"en_US", 5.4f, "05"},       {"en_US", 1234.6f, "1,235"},
               {"de_DE", 1234.6f, "1.235"}, {"es_ES", 1234.6f, "1.235"},
               {"es_MX", 1234.6f, "1,235"}, {"nonsense", 1234.6f, "1,235"}};
  // Cleared so that a value from the machine that runs the test cannot have a say beside LANG.
  unsetenv("LANGUAGE");
  for (const auto& [language, difficulty, text] : cases) {
    // The 1 allows overwriting; without it the second case and those after it would still run with
    // the language of the first. It has to be set before the report is sent.
    setenv("LANG", language, 1);
    Reports reports;
    // Names only the field under test; the others keep their defaults, and the check below looks
    // at no other parameter.
    OrderEvents::OrderActivated(reports, {.difficulty = difficulty});
    // The quotes around the value are part of the searched text, so "05" has to be the whole value
    // and not a piece of a longer one.
    EXPECT_THAT(reports.events,
                ElementsAre(testing::HasSubstr(fmt::format(R"("order_difficulty":"{}")", text))));
  }
  // The environment belongs to the whole process, so the last case would otherwise leave
  // "nonsense" to the tests that run later. The checks above are EXPECT and not ASSERT, so a
  // failed one still gets here.
  unsetenv("LANG");
}

// The handlers write into the same list as the recorded events. That way the test sees not only
// that they are called, but also when, relative to the events.
TEST(Reports, ServicesThatCountMoneyHearOfIt) {
  Reports reports;
  // Declared after the recorder and therefore destroyed before it; it holds what the two Subscribe
  // calls return for as long as the test runs.
  Subscriptions subscriptions;
  subscriptions += reports.OnPurchase.Subscribe(
      [&](const ReportedProduct& product, const AnalyticsParameters& parameters) {
        // Counts the parameters rather than listing them. The four of a purchase are product_id,
        // purchase_result, revenue and hc_current.
        reports.events.push_back(fmt::format("paid {} {} for {}, {} parameters", product.price,
                                             product.currencyCode, product.id, parameters.size()));
      });
  subscriptions +=
      reports.OnHardCurrencySpent.Subscribe([&](CurrencySpentSource source, int amount) {
        reports.events.push_back(fmt::format("spent {} on {}", amount, NameOf(source)));
      });

  ShopEvents::ShopTransactionResult(reports, kProduct, "PaymentDeclined", 70);
  // Drops what the declined purchase left, so that the first entry read below comes from the
  // successful one.
  reports.events.clear();
  ShopEvents::ShopTransactionResultSuccess(reports, kProduct, 70);
  // Being at the front means that the handler hears of the purchase before its first event is
  // recorded.
  EXPECT_EQ(reports.events.front(), "paid 4.99 EUR for gems.small, 4 parameters");

  reports.events.clear();
  EconomyEvents::SoftCurrencyWalletSpend(reports, CurrencySpentSource::FlashSale, 50);
  // Spending soft currency may leave two entries and no more, against four for the same amount of
  // hard currency below. A call of the handler for hard currency would add one.
  EXPECT_EQ(reports.events.size(), 2u);
  reports.events.clear();
  EconomyEvents::HardCurrencyWalletSpend(reports, CurrencySpentSource::FlashSale, 50);
  // The order is part of the check: the general event, the one named after the source, the
  // backend's own, and the handler last. The amount is the number 50 in the first two, but the
  // text "50" in the backend's.
  EXPECT_THAT(reports.events,
              ElementsAre(R"(2 transaction_hc {"source_name":"FlashSale","hc_cost":50,)"
                          R"("total_in_app_time":600,"total_quests_completed":3})",
                          R"(18 transaction_hc_FlashSale {"hc_paid":50,"total_in_app_time":600,)"
                          R"("total_quests_completed":3})",
                          R"(backend's spend_virtual_currency {"virtual_currency_name":"Hard",)"
                          R"("item_name":"FlashSale","value":"50"})",
                          "spent 50 on FlashSale"));
}
