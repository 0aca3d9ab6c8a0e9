/*
 * Plays a points event with no board of its own, which takes its points from orders, gem purchases
 * and lucky taps on the main board. The fixture swaps in fixed gem prices before the start, so
 * that the points for a purchase can be worked out. The first test follows one run from the joined
 * event through its last step and the closing message to the next run a fortnight later. The
 * second changes the language and checks the windows that greet the player after the event has
 * ended and when it begins again.
 */
#include <gmock/gmock.h>

#include "app/testing/live_event_moves.h"
#include "app/testing/order_moves.h"
#include "app/testing/test_game.h"
#include "app/testing/town_moves.h"
#include "economy/energy/energy.h"
#include "economy/wallets/wallets.h"
#include "events/almanac/almanac_model.h"
#include "items/extra_points.h"
#include "liveops/kinds/event_points/gem_prices.h"
#include "liveops/live_ops_manager_data.h"
#include "liveops/live_ops_manager_model.h"
#include "options/game_settings_model.h"
#include "shop/sales/item_purchase_data.h"

namespace {

constexpr int kToolbox = 100002;
constexpr int kHammer = 101003;

// Fixed prices make the halves whole numbers: a bubble at 8 gems brings 4 points and a sale at 12
// brings 6.
struct TestPrices : ILiveOpsGemPrices {
  std::optional<int> PriceOfItem(int) const override { return 8; }
  std::optional<int> PriceOfSale(const ItemPurchaseData&) const override { return 12; }
};

// It is Tuesday of an even week: Fenn has begun last evening.
struct BigTidy : testing::Test {
  BigTidy() {
    for (const int other : {1300, 1900}) OpenFrom(game, other, 99);
    game.installers.map.models.push_back([](Scope& models) {
      // The regular prices go first, so that the interface has one provider left, the fixed one.
      // This has to be registered before the game starts and builds its models.
      models.Remove<ILiveOpsGemPrices>();
      models.Add<TestPrices>().As<ILiveOpsGemPrices>();
    });
  }
  ~BigTidy() override { EXPECT_THAT(game.Errors(), testing::IsEmpty()); }

  // Takes the first running event without looking at its template, so it relies on no other event
  // running beside this one. Null when there is none.
  LiveOpsModel* Event() {
    const auto events = game.Get<LiveOpsManagerModel>().RunningLiveOps();
    return events.empty() ? nullptr : events.front();
  }
  int Points() { return Event()->CurrentPoints(); }
  int Energy() { return game.Get<IEnergyModel>().CurrentEnergy(); }
  void Press(const std::string& name) {
    game.journey.Press(name);
    game.journey.Wait(0.5);
  }
  void BuyFromASale() {
    // Calls the registered sale callbacks directly with a bought hammer, so no shop window has to
    // be opened and no gems are needed.
    const auto& actions = game.Get<ExtraPointCallbackProvider>();
    for (const auto& [id, sale] : actions.GetAllSaleModifier()) {
      actions.ProcessSale(sale, {.id = kHammer}, {});
    }
  }
  // Opens its window from the map or closes it, and looks.
  void Look(const std::string& name) {
    Press("leftBadgesContainer/button");
    game.Shot(name);
    Press("closeButton");
  }

  TestGame game;
  TownMoves town{game};
  OrderMoves board{game};
};

}  // namespace

TEST_F(BigTidy, IsPlayedFromItsBadgeToItsEnd) {
  town.StartAfter(12);
  ASSERT_TRUE(Event());
  EXPECT_EQ(Event()->Status(), LiveOpsInstanceStatus::InProgress);  // it was joined at the start
  game.Shot("tidy-1-map");
  Look("tidy-2-begins");

  board.Open();
  board.Rest();
  EXPECT_FALSE(game.journey.IsShown("leftBadgesContainer/button"));  // it lay over the cells
  game.Shot("tidy-3-orders");

  // Orders: the first two bring the first step.
  const int energy = Energy();
  for (int order = 0; Points() < 5; ++order) {
    // Turns orders that pay too little into a failure instead of an endless loop.
    ASSERT_LT(order, 6);
    const int before = Points();
    board.GiveWhatIsMissing(*board.Orders().front());
    board.TapComplete(*board.Orders().front());
    game.Film(fmt::format("tidy-4-order-{}", order), 10, 6);
    game.journey.Wait(1);
    EXPECT_GT(Points(), before);
  }
  EXPECT_EQ(Energy(), energy + 15);

  // Half of what a bubble and a sale are worth in gems.
  int before = Points();
  // Used for the cell that it returns: the hammer is cleared away again, and the bubble and later
  // the toolbox take its place.
  const Vec2Int cell = board.Give(kHammer);
  board.Clear(cell);
  board.PutBubble(cell, kHammer, 8);
  board.Tap(cell);
  game.journey.Wait(0.3);
  game.Shot("tidy-5-bubble");
  Press("itemInfo/primary");
  EXPECT_EQ(Points(), before + 4);
  BuyFromASale();
  // Measured from the same start as the bubble: 4 for the bubble and 6 for the sale make 10.
  EXPECT_EQ(Points(), before + 10);
  board.Rest();

  // One tap in thirty or so.
  before = Points();
  board.Clear(cell);
  board.Put(cell, kToolbox);
  // Up to 300 taps would otherwise run out of energy before the lucky one comes.
  game.Get<IEnergyModel>().SetInfiniteEnergyActive(true);
  // Stops at the first tap that brings points. At one in thirty, 300 misses in a row would happen
  // about once in 26,000 runs.
  for (int tap = 0; tap < 300 && Points() == before; ++tap) {
    // On taps 0, 8, 16 and so on the board is emptied and a new toolbox laid down, so that what
    // the taps produce cannot fill it.
    if (tap % 8 == 0) {
      for (const BoardEntryModel& full : game.Get<BoardGrid>()) board.Clear(full.Position());
      board.Put(cell, kToolbox);
    }
    board.Use(cell);
  }
  EXPECT_GT(Points(), before);

  board.Close();
  Look("tidy-6-runs");
  // Points are credited directly to save playing for them. These 140 leave the event running; the
  // 50 below carry it past its last step.
  game.Get<LiveOpsManagerModel>().ForceEarnLiveOpsPoints(Event()->Uid(), 140);
  game.Film("tidy-7-paid", 10, 8);
  Look("tidy-8-nearly");

  // The last step ends it, and Fenn says so.
  game.Get<LiveOpsManagerModel>().ForceEarnLiveOpsPoints(Event()->Uid(), 50);
  game.Film("tidy-9-raccoon", 10, 8);
  EXPECT_EQ(Event()->Status(), LiveOpsInstanceStatus::Ended);
  Press("leftBadgesContainer/button");
  game.Shot("tidy-end");
  EXPECT_EQ(game.journey.Label("acknowledgementText"), "That was that.");
  Press("genericButton");
  EXPECT_FALSE(Event());

  game.Close();
  // Passes while the game is closed, so the new run is found at the start, already joined and with
  // no points left over from the old one.
  game.clock.Advance(TimeSpan::FromDays(13.5));  // a fortnight later
  game.Start();
  ASSERT_TRUE(Event());
  EXPECT_EQ(Points(), 0);
}

TEST_F(BigTidy, SpeaksPortuguese) {
  town.StartAfter(12);
  game.Get<IGameSettingsModel>().ChangeLanguage("pt-BR");
  // Changing the language reloads the game, so nothing may be looked up until that is done.
  ASSERT_TRUE(game.WaitForReload());
  game.journey.Wait(2);
  Look("tidy-pt-1-runs");
  game.Get<ZidezadePassEventModel>().Start();  // or the Almanac would greet him first
  game.Close();
  game.clock.Advance(TimeSpan::FromDays(4));

  // Set before the start, because the closing message has to come up by itself here, without a
  // press on the badge.
  game.wantsGreetings = true;
  game.Start();
  ASSERT_TRUE(game.WaitUntil([&] { return game.journey.IsShown("acknowledgementText"); }, 5));
  game.journey.Wait(2);
  game.Shot("tidy-pt-2-over");
  EXPECT_EQ(game.journey.Label("titleText"), "A Grande Faxina");
  Press("genericButton");

  // With the 4 days above this makes 14, a full fortnight, so the next run is due and greets the
  // player with its invitation.
  game.clock.Advance(TimeSpan::FromDays(10));
  game.Close();
  game.Start();
  ASSERT_TRUE(game.WaitUntil([&] { return game.journey.IsShown("acceptButton"); }, 5));
  game.journey.Wait(2);
  game.Shot("tidy-pt-3-begins");
  EXPECT_EQ(game.journey.Label("statusText"), "402 dias de poeira.\nO Fenn achou uma esponja.");
}
