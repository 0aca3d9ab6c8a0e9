/*
 * Tests the short events that put extra rewards on orders for a while: how they invite the player,
 * what the orders then carry, and how they end. The fixture silences other events, and Settle
 * brings the town to a common starting point. From there the clock is moved on, first by days with
 * the game closed and then by three hours with it running, so that the event begins in front of
 * the player. Begin also accepts the invitation and confirms, after which a test looks at the
 * orders.
 */
#include <gmock/gmock.h>

#include "app/testing/hud_moves.h"
#include "app/testing/live_event_moves.h"
#include "app/testing/order_moves.h"
#include "app/testing/test_game.h"
#include "app/testing/town_moves.h"
#include "economy/energy/energy.h"
#include "events/almanac/almanac_model.h"
#include "liveops/live_ops_model.h"
#include "options/game_settings_model.h"
#include "orders/view/order_chest_rush_info.h"
#include "orders/view/order_manager_view.h"
#include "orders/view/order_view.h"

namespace {

using testing::IsEmpty;

struct HalfHours : testing::Test {
  // Runs before the first Start, so the other events are silent from the beginning and do not get
  // in the way of the one that Event() takes from the front of the list.
  HalfHours() {
    for (const int other : {1300, 1400, 1500, 1900, 2000}) SilenceEvent(game, other);
  }
  ~HalfHours() override { EXPECT_THAT(game.Errors(), IsEmpty()); }

  void Settle() {
    town.StartAfter(16);
    game.Get<ZidezadePassEventModel>().Start();  // or the Almanac would greet him first
  }
  // The clock moves while the game is closed, so it finds the days gone by when it starts again.
  // Fractions of a day are allowed.
  void ComeInTheMorningAfter(double days) {
    game.Close();
    game.clock.Advance(TimeSpan::FromDays(days));
    game.Start();
  }
  void PlayUntilItBegins() {  // at eleven, under his eyes
    game.clock.Advance(TimeSpan::FromHours(3));
    ASSERT_TRUE(game.WaitUntil([&] { return game.journey.IsShown("acceptButton"); }, 5));
    game.journey.Wait(1);
  }
  void ComeAfter(double days) {
    ComeInTheMorningAfter(days);
    PlayUntilItBegins();
  }
  void Begin(double days, const std::string& name) {
    ComeAfter(days);
    game.Shot(name + "-1-begins");
    game.journey.Press("acceptButton");
    game.journey.Wait(1);
    game.Shot(name + "-2-runs");
    game.journey.Press("confirmButton");
    game.journey.Wait(2);
  }
  // Null when the list is empty. An event that is announced but has not begun is in the list too,
  // which the test with the written schedule relies on.
  LiveOpsModel* Event() {
    const auto events = game.Get<LiveOpsManagerModel>().RunningLiveOps();
    return events.empty() ? nullptr : events.front();
  }

  TestGame game;
  TownMoves town{game};
  OrderMoves board{game};
};

}  // namespace

TEST_F(HalfHours, SecondBreakfastPaysEnergyAndIsIntroducedOnce) {
  Settle();
  Begin(4, "breakfast");  // a Saturday
  ASSERT_TRUE(game.journey.IsShown("LiveOpsEnergyManiaIntroductionUIView"));
  EXPECT_EQ(game.journey.Label("LiveOpsEnergyManiaIntroductionUIView/titleText"),
            "Second Breakfast");
  game.Shot("breakfast-3-laid");
  game.journey.Tap({540, 960});
  game.Film("breakfast-4-goes", 8, 4);
  board.Rest();
  EXPECT_FALSE(game.journey.IsShown("LiveOpsEnergyManiaIntroductionUIView"));
  game.Shot("breakfast-5-board");

  const OrderPtr order = board.Orders().front();
  ASSERT_EQ(order->Extras().bonusRewards.size(), 1u);
  const int bonus = order->Extras().bonusRewards.front().energyReward->amount;
  const int energy = game.Get<IEnergyModel>().CurrentEnergy();
  board.Deliver(*order);
  EXPECT_EQ(game.Get<IEnergyModel>().CurrentEnergy(), energy + bonus);

  // Opening the board a second time must not bring the introduction back.
  board.Close();
  board.Open();
  board.Rest();
  EXPECT_FALSE(game.journey.IsShown("LiveOpsEnergyManiaIntroductionUIView"));

  // One minute more than the half hour, after which both the event and the bonus on the orders
  // must be gone.
  game.clock.Advance(TimeSpan::FromMinutes(31));
  game.journey.Wait(3);
  EXPECT_FALSE(Event());
  EXPECT_THAT(board.Orders().front()->Extras().bonusRewards, IsEmpty());
  game.Shot("breakfast-6-over");
}

TEST_F(HalfHours, WhoHasSeenOneAnnouncedIsInvitedWhenItBegins) {
  constexpr int kBreakfast = 1600;
  OpenToEverybody(game, kBreakfast);
  game.WriteAsset("Settings/Remote/live-ops-schedule-catalog-settings-1600.json",
                  R"({"entries": [{"uid": 1, "balanceId": 16001, "dateSettings":
                      {"previewDate": "2025-06-10T08:00:00Z",
                       "startingDay": "2025-06-10T11:55:00Z",
                       "endingDay": "2025-06-11T07:00:00Z"}}]})");
  game.Start();
  ASSERT_TRUE(Event());
  PlayUntilItBegins();
}

TEST_F(HalfHours, WhoTapsOnAndOnStillSeesTheLaidTable) {
  constexpr double kTempo = 0.3;
  Settle();
  ComeAfter(4);
  game.journey.Press("acceptButton");
  game.journey.Wait(1);
  game.journey.Press("confirmButton");
  const auto isLaid = [this] {
    return game.journey.IsShown("LiveOpsEnergyManiaIntroductionUIView");
  };
  ASSERT_TRUE(game.WaitUntil(isLaid, 5));
  double secondsInSight = 0;
  // Adds up the waits alone, not the time that the taps take: seven rounds make 2.1 seconds, which
  // fits the bounds below, while two would make 0.6 and fail.
  for (; isLaid(); secondsInSight += kTempo) {
    game.journey.Tap({540, 960});
    game.journey.Wait(kTempo);
  }
  EXPECT_GT(secondsInSight, 1.5);
  EXPECT_LT(secondsInSight, 3);
}

TEST_F(HalfHours, WhoHasOpenedHisQuestIsInvitedWhenItIsPaid) {
  Settle();
  // The coins come first, so that the quest can be paid for once the event is due.
  town.EarnCoins(20'000);
  ComeInTheMorningAfter(4);
  town.OpenQuest();
  PlayUntilItBegins();
  game.journey.Tap(game.journey.Find("pay").WorldCenter());
  game.journey.Wait(5);
  EXPECT_FALSE(game.journey.IsShown("QuestDetailsUIView"));
  // He has paid for the quest but not pressed acceptButton, so the event may not be in progress.
  EXPECT_NE(Event()->Status(), LiveOpsInstanceStatus::InProgress);
}

TEST_F(HalfHours, AChestTellsWhatMayBeInItAndPaysOneOfThat) {
  Settle();
  Begin(12, "luggage");  // a Sunday
  board.Rest();
  game.Shot("luggage-3-orders");
  const OrderPtr order = board.Orders().front();
  ASSERT_EQ(order->Extras().chestRewards.size(), 1u);
  EXPECT_EQ(order->Extras().chestRewards.front().possibleRewards.size(), 4u);

  const Vec2 chest = board.CardOf(*order).Rewards().front()->Position();
  const auto isOpen = [&] { return game.journey.IsShown("OrderChestRushInfoUIView"); };
  // The same spot is tapped with the view locked and then unlocked, which shows that the lock
  // stopped the first tap and not a miss.
  game.Get<OrderManagerView>().SetInteractable(false);
  game.journey.Tap(chest + Vec2{22, -26});
  EXPECT_FALSE(isOpen());
  game.Get<OrderManagerView>().SetInteractable(true);
  game.journey.Tap(chest + Vec2{22, -26});
  EXPECT_TRUE(isOpen());
  // After 0.1 seconds a tap elsewhere must leave the balloon open; half a second later the same
  // tap closes it.
  game.journey.Wait(0.1);
  game.Shot("luggage-4-balloon");
  game.journey.Tap({540, 1500});
  EXPECT_TRUE(isOpen()) << "it has only just come";
  game.journey.Wait(0.5);
  game.journey.Tap({540, 1500});
  game.journey.Wait(0.2);
  EXPECT_FALSE(isOpen());
  game.journey.Tap(chest + Vec2{22, -26});
  EXPECT_TRUE(isOpen());
  // Escape may take away only the balloon, and the board beneath it has to stay.
  HudMoves(game).Escape();
  EXPECT_FALSE(isOpen());
  EXPECT_EQ(HudMoves(game).OpenScreens(), "board");

  board.GiveWhatIsMissing(*order);
  board.TapComplete(*order);
  game.Film("luggage-5-paid", 10, 6);
  EXPECT_FALSE(isOpen());
  board.Rest();
}

TEST_F(HalfHours, WhoComesTooLateIsNotInvited) {
  Settle();
  ComeAfter(4);
  // The game is killed here and not closed, so its state is saved by hand first.
  game.SaveNow();
  game.Kill();
  game.clock.Advance(TimeSpan::FromMinutes(40));
  game.Start();
  EXPECT_FALSE(Event());
}

TEST_F(HalfHours, SpeakPortuguese) {
  Settle();
  game.Get<IGameSettingsModel>().ChangeLanguage("pt-BR");
  ASSERT_TRUE(game.WaitForReload());
  game.journey.Wait(1);
  Begin(4, "hours-pt-breakfast");
  EXPECT_EQ(Event()->TemplateId(), 1600);
  game.journey.Tap({540, 960});
  board.Rest();
  // The first Begin moved the clock by 4 days and 3 hours, and this one adds 7.9 days and 3 hours.
  // That makes about 12.15 days, close to the 12.125 at which the luggage test meets its event.
  Begin(7.9, "hours-pt-luggage");
  EXPECT_EQ(Event()->TemplateId(), 1700);
}
