/*
 * Lets several events meet in one game and watches what they cost the player: windows in a row
 * after a long absence, room for badges on the map, size in the save, and the way out when they
 * end together. The tests jump the clock to days on which events overlap, and then start the game
 * or let it run for a moment before they look.
 */
#include <gmock/gmock.h>

#include "app/testing/greetings.h"
#include "app/testing/hud_moves.h"
#include "app/testing/live_event_moves.h"
#include "app/testing/test_game.h"
#include "app/testing/town_moves.h"
#include "base/json.h"
#include "board/reward_box/reward_inventory_model.h"
#include "economy/wallets/wallets.h"
#include "events/almanac/almanac_model.h"
#include "liveops/live_ops_manager_data.h"
#include "orders/order_data.h"
#include "ui/view/persistent_ui_view.h"

// Back after eighteen days, on a Saturday with clovers: some events are over, others have begun.
TEST(ManyEvents, CrowdNeitherTheStartNorTheMap) {
  TestGame game;
  TownMoves(game).StartAfter(20);
  game.Get<ZidezadePassEventModel>().Start();
  game.Close();
  game.clock.Advance(TimeSpan::FromDays(18));
  game.wantsGreetings = true;
  game.Start();
  const Object& badges = game.Get<PersistentUIView>().LeftBadgesContainer();
  const Object& below = game.Get<PersistentUIView>().LowerLeftBadgesContainer();
  game.journey.Wait(1);
  game.Shot("many-events-start");
  EXPECT_LT(badges.WorldRect().Bottom(), below.WorldRect().Top());

  int screens = 0;
  // Added after the first second, so a screen that came up by then is not counted. A matching
  // entry adds 1, as true counts as 1.
  const LogListener listener(
      [&](const LogEntry& entry) { screens += entry.text.starts_with("Sending event screen_"); });
  game.wantsGreetings = false;
  TakeGreetings(game);
  game.journey.Wait(1);
  game.Shot("many-events-map");
  EXPECT_LE(screens, 4)  // after the first one: what was missed, the morning and the clovers
      << "a new greeting waits for a quieter start; balance.json would only hide it from here";
}

// A race on Tuesday, a favour on Thursday, and an album all the while.
TEST(ManyEvents, TakeFewKilobytesOfTheSave) {
  TestGame game;
  std::map<int, size_t> sizes;
  const auto measure = [&] {
    for (const auto& [uid, event] : game.Get<LiveOpsManagerData>().activeLiveOps) {
      size_t& size = sizes[event->templateId];
      // Both measurements go into one map and the larger stays, as the race is there for the first
      // and the favour for the second.
      size = std::max(size, ToJson(*event).size());
    }
  };
  game.clock.Advance(TimeSpan::FromHours(7 * 24 + 12));
  TownMoves(game).StartAfter(20);
  game.Get<IWalletsProvider>().GetActiveSoftCurrencyWallet().Earn(1000, CurrencyEarnSource::Orders);
  auto& box = game.Get<RewardInventoryModel>();
  // Envelopes are opened first, so that the album is not measured empty.
  for (int envelope = 0; envelope < 3; ++envelope) {
    box.QueueCardPack(3);
    EXPECT_TRUE(box.ForceRemove());
  }
  measure();
  game.Close();
  game.clock.Advance(TimeSpan::FromDays(2));
  game.Start();
  measure();
  const auto& orders = game.Get<OrderManagerData>().activeOrders.At(OrderType::TimedOrder);
  ASSERT_EQ(orders.size(), 1u);
  // at() throws for an event that was never active, so a missing one cannot make the sum look
  // small.
  const size_t all = sizes.at(1300) + sizes.at(1800) + sizes.at(1900) + ToJson(orders).size();
  EXPECT_LT(all, 15'000u) << testing::PrintToString(sizes);
}

// He has answered neither of two events when they and the Almanac's month end in the background.
TEST(ManyEvents, EndTogetherAndEachIsSeenToItsEnd) {
  constexpr int kFavour = 1800, kAlbum = 1900;
  TestGame game;
  // Keeps the other events from putting their windows among those of the two.
  for (const int other : {1300, 1400, 1500, 1600, 1700, 2000}) SilenceEvent(game, other);
  for (const int event : {kFavour, kAlbum}) {
    OpenToEverybody(game, event);
    BringDaily(game, event, 10, 6);
  }
  TownMoves(game).StartAfter(20);
  game.Get<ZidezadePassEventModel>().Start();
  game.wantsGreetings = true;
  game.clock.Advance(TimeSpan::FromHours(3));
  game.journey.Wait(3);
  ASSERT_TRUE(game.journey.IsShown("LiveOpsUIView/acceptButton"));

  game.clock.Advance(TimeSpan::FromDays(30));
  game.journey.Wait(3);
  // Two presses have to be enough, one for the Almanac's end and one for an event's window; after
  // them no screen may be left open.
  game.journey.Press("confirmationButton");
  game.journey.Wait(1);
  EXPECT_EQ(game.journey.Label("acknowledgementText"), "That was that.");
  game.journey.Press("LiveOpsUIView/genericButton");
  game.journey.Wait(1);
  EXPECT_EQ(HudMoves(game).OpenScreens(), "");
}
