/*
 * Writes live events as settings files, starts the game on them, and follows what they add to
 * orders. One test delivers two orders and counts energy and points through a reload and a
 * restart; the other looks at how two badges share a card. WriteEvent has to run before the game
 * starts.
 */
#include <gmock/gmock.h>

#include "app/testing/order_moves.h"
#include "app/testing/story_moves.h"
#include "app/testing/test_game.h"
#include "economy/energy/energy.h"
#include "liveops/live_ops_manager_model.h"
#include "orders/order_event_manager_model.h"
#include "orders/view/order_manager_view.h"
#include "orders/view/order_view.h"

namespace {

struct LiveEventsJourney : testing::Test {
  // The log is checked here, so every test of this fixture also fails on a logged error.
  ~LiveEventsJourney() override { EXPECT_THAT(game.Errors(), testing::IsEmpty()); }

  // Joined without being asked, on the first day and for ever.
  void WriteEvent(int templateId, const std::string& participation, const std::string& type) {
    // Builds the file name from family and template, for example
    // live-ops-schedule-catalog-settings-9000.json.
    const auto write = [&](const std::string& family, const std::string& json) {
      game.WriteAsset(
          fmt::format("Settings/Remote/live-ops-{}-settings-{}.json", family, templateId), json);
    };
    // 9000 gives 90 and 9100 gives 91. Two templates within the same hundred would write the same
    // visuals file.
    const int visualsId = templateId / 100;
    // Doubled braces come out of the formatter as single ones. The type written here must be the
    // same as in the balance file below.
    write("template", fmt::format(R"({{"templateId": {}, "minimumVersion": "1.0.0",
        "generalSettings": {{"visualsId": {}, "autoParticipate": true,
          "title": "Main/liveops_title_1400",
          "featureUnlockSettings": {{"unlockType": "CompletedQuests", "value": 0}}}},
        "instructionsSettings": {{"instructions": []}},
        "interactionSettings": {{"type": "MergeEvent"}},
        "participationType": "{}", "progressionType": "SimpleRewardTrack"}})",
                                  templateId, visualsId, type));
    // The balance id is the template id with a 1 behind it, 90001 for 9000, and the schedule has
    // to name the same one. The participation text goes in as it is, so it must be JSON members
    // without outer braces. The first reward needs 5 points; the second, at 500, stays out of
    // reach here.
    write("balance-catalog", fmt::format(R"({{"entries": [{{"balanceId": {}1,
              "participationSettings": {{"type": "{}", {}}},
              "progressionSettings": {{"type": "SimpleRewardTrack", "rewards": [
                {{"rewardId": 1, "pointsGoal": 5, "rewards": [{{"energyReward": {{"amount": 15}}}}]}},
                {{"rewardId": 2, "pointsGoal": 500,
                  "rewards": [{{"energyReward": {{"amount": 15}}}}]}}]}}}}]}})",
                                         templateId, type, participation));
    write("schedule-catalog", fmt::format(R"({{"entries": [{{"uid": {0}, "balanceId": {0}1,
        "dateSettings": {{"startingDay": "2025-01-01T00:00:00Z",
                          "endingDay": "2099-01-01T00:00:00Z"}}}}]}})",
                                          templateId));
    game.WriteAsset(fmt::format("Databases/LiveOpsVisualsDatabase/{}.json", visualsId),
                    R"({"type": "MergeEvent", "orderBadge":
                        {"view": "LiveOps/CardAdditionalBadgeUIView", "icon": "Item-101000"}})");
  }

  TestGame game;
  OrderMoves bar{game};
};

}  // namespace

TEST_F(LiveEventsJourney, OrdersShowAndPayWhatEventsAdd) {
  // Gives 4 points for a completed order, so the first reward comes with the second order: 4 is
  // below 5, and 8 is above it.
  WriteEvent(9000, R"("pointsMultiplier": 1, "pointsSettings": [
      {"subType": "OrdersCompletion", "pointSettings": [{"points": 4}]}])",
             "EventPointsSource");
  // A threshold of 0 lets an order of any price carry the 2 extra energy.
  WriteEvent(9100, R"("rewardType": "Energy", "thresholdSettings": {"type": "Price"},
      "rewardThresholdSettings": [{"scThreshold": 0, "rewardAmount": 2}])",
             "InjectedOrderReward");
  game.Start();
  bar.Open();
  game.journey.Wait(1);
  game.Shot("live-events-orders");
  const OrderPtr order = bar.Orders().front();
  ASSERT_EQ(order->Extras().bonusRewards.size(), 1u);
  // The card shows the order's own rewards and the event's one beside them.
  EXPECT_EQ(bar.CardOf(*order).Rewards().size(), 1 + order->Rewards().size());

  const int energy = game.Get<IEnergyModel>().CurrentEnergy();
  bar.Deliver(*order);
  EXPECT_EQ(game.Get<IEnergyModel>().CurrentEnergy(), energy + 2);
  bar.Deliver(*bar.Orders().front());
  // Each of the two orders pays 2, and the second also brings the reward of 15, which makes 19 in
  // all.
  EXPECT_EQ(game.Get<IEnergyModel>().CurrentEnergy(), energy + 2 + 2 + 15);  // and the first step
  EXPECT_EQ(game.Get<LiveOpsManagerModel>().GetLiveOpsCurrentPoints(9000), 8);

  // Points must survive both a reload within the session and a full restart from the save.
  game.Session().Reload();
  EXPECT_TRUE(game.WaitForReload());
  EXPECT_EQ(game.Get<LiveOpsManagerModel>().GetLiveOpsCurrentPoints(9000), 8);
  game.SaveNow();
  game.Kill();
  game.Start();
  EXPECT_EQ(game.Get<LiveOpsManagerModel>().GetLiveOpsCurrentPoints(9000), 8);
  bar.Open();
  game.journey.Wait(1);
  // After loading, the order in front carries the bonus once, neither lost nor added twice.
  EXPECT_EQ(bar.Orders().front()->Extras().bonusRewards.size(), 1u);
  // The reward already paid must not be paid again when the points are loaded.
  EXPECT_EQ(game.Get<IEnergyModel>().CurrentEnergy(), energy + 2 + 2 + 15);
}

TEST_F(LiveEventsJourney, BadgesOfTwoEventsStandSideBySideOnANarrowCard) {
  game.Start();
  bar.Open();
  OrderView& card = bar.CardOf(*bar.Orders().front());
  // Both badges get the same long text, so that they need as much room as each other.
  const auto badge = [](AdditionalBadgeType type) {
    return BadgeSetup{
        .text = "+124",
        .activeState = true,
        .badge = CardAdditionalBadge{type, "LiveOps/CardAdditionalBadgeUIView", "gem"}};
  };
  card.SetAdditionalBadges(
      {{1, badge(AdditionalBadgeType::MergeEvent)}, {2, badge(AdditionalBadgeType::BoardEvent)}});
  card.SetState(OrderView::State::InProgress, false);
  // The layout needs frames to settle before edges can be measured.
  game.journey.Frames(2);
  const auto badges = card.GetObject().Collect<CardAdditionalBadgeUIView>();
  ASSERT_EQ(badges.size(), 2u);
  // The right edge of the first must meet the left edge of the second within 1, so they neither
  // overlap nor leave a gap.
  EXPECT_NEAR(badges[0]->GetObject().WorldRect().Right(), badges[1]->GetObject().WorldRect().x, 1);
}
