/*
 * Follows a weekly event in which Fenn leaves a timed order on the board, from his question to the
 * payment or the end of his day. Two tests make timed orders directly and look at their cards; the
 * others move the clock to a Thursday, let the event begin, and close or kill the game at awkward
 * moments. The event, the order and the wallets are read again after each restart, and they have
 * to agree with each other.
 */
#include <gmock/gmock.h>

#include "app/testing/order_moves.h"
#include "app/testing/test_game.h"
#include "app/testing/town_moves.h"
#include "base/testing/rounds.h"
#include "economy/wallets/wallets.h"
#include "liveops/live_ops_manager_data.h"
#include "liveops/live_ops_manager_model.h"
#include "options/game_settings_model.h"
#include "orders/timed/timed_order_manager_model.h"
#include "orders/view/order_view.h"
#include "toolkit/random.h"

using testing::IsEmpty;

namespace {

constexpr int kTemplate = 1800;
constexpr int kSaw = 101004;
constexpr int kLightBulb = 102004;
constexpr int kCorn = 104004;

GenericRewardSettings Pays(CurrencyType currency, int amount) {
  return {.currencyReward = {{currency, amount}}};
}

// The games begin on a Tuesday morning.
struct Favour : testing::Test {
  // Runs after each test of this fixture, even one that a failed ASSERT has cut short, so errors
  // in the log never go unnoticed.
  ~Favour() override { EXPECT_THAT(game.Errors(), IsEmpty()); }

  // Searches anew at each call and gives null when the event isn't running. Tests can thus ask
  // again after a restart and don't have to hold on to a pointer.
  LiveOpsModel* Event() {
    for (LiveOpsModel* event : game.Get<LiveOpsManagerModel>().RunningLiveOps()) {
      if (event->TemplateId() == kTemplate) return event;
    }
    return nullptr;
  }
  // Gives the first timed order on the board, or null. With two of them there, as in the first
  // test, it depends on the order of the list.
  TimedOrderPtr Order() {
    for (const OrderPtr& order : board.Orders()) {
      if (order->Type() == OrderType::TimedOrder) {
        return std::dynamic_pointer_cast<TimedOrderModel>(order);
      }
    }
    return nullptr;
  }
  int Coins() { return game.Get<IWalletsProvider>().GetActiveSoftCurrencyWallet().Current(); }
  int Gems() { return game.Get<IWalletsProvider>().CurrentHC(); }
  bool IsAsking() {
    return Event() && Event()->Status() == LiveOpsInstanceStatus::ReadyToStart &&
           game.journey.IsShown("LiveOpsUIView/acceptButton");
  }
  void Press(const std::string& name) {
    game.journey.Press(name);
    game.journey.Wait(1);
  }
  // Past the sixteenth quest, on a Thursday at seven in the evening.
  void StartOnThursday() {
    game.clock.Advance(TimeSpan::FromHours(2 * 24 + 11));
    town.StartAfter(16);
  }

  TestGame game;
  TownMoves town{game};
  OrderMoves board{game};
};

}  // namespace

TEST_F(Favour, ATimedOrderCountsDownOnItsCardAndLeaves) {
  town.StartAfter(5);
  board.Open();
  board.Rest();
  TimedOrderSettings settings;
  settings.id = 18001;
  settings.overrideCharacterId = "fenn";
  settings.itemObjectives = {kSaw, kLightBulb, kCorn};
  settings.rewards = {Pays(CurrencyType::Soft, 400), Pays(CurrencyType::Hard, 3)};
  settings.bonusRewards = {{.genericLiveOpsReward = {{.eventCardPackId = 1}}}};
  settings.duration = 3600;
  auto& orders = game.Get<TimedOrderManagerModel>();
  ASSERT_TRUE(orders.TryCreateTimedOrder(settings));
  game.Film("timed-comes", 6, 5);
  // The same settings serve again, so the rewards and the character stay as they were. With 40
  // seconds against 3600, this one runs out while the first is still waiting.
  settings.id = 18002;
  settings.itemObjectives = {kSaw};
  settings.duration = 40;
  ASSERT_TRUE(orders.TryCreateTimedOrder(settings));
  board.Give(kLightBulb);
  board.Rest();
  game.Shot("timed-card");
  // One card pack among the bonus rewards makes one child.
  EXPECT_EQ(board.CardOf(*Order()).FindPart("packs").Children().size(), 1u);

  ASSERT_TRUE(game.WaitUntil([&] { return !orders.TryGetTimedOrder(18002); }, 50));
  game.Film("timed-out", 6, 5);
  board.GiveWhatIsMissing(*Order());
  board.Rest();
  game.Shot("timed-ready");
}

// It keeps its place until the finger rests.
TEST_F(Favour, ALateCardIsNotSeenAgainWhenAnotherIsHandedOver) {
  town.StartAfter(5);
  board.Open();
  board.Rest();
  const OrderPtr other = board.Orders().front();
  // Completed beforehand, so that a single tap hands it over at the very moment when the late card
  // fades.
  board.GiveWhatIsMissing(*other);
  TimedOrderSettings settings;
  settings.id = 18001;
  settings.itemObjectives = {kCorn};
  settings.duration = 10;
  ASSERT_TRUE(game.Get<TimedOrderManagerModel>().TryCreateTimedOrder(settings));
  board.Rest();
  const Object& late = board.CardOf(*Order()).FindPart("body");
  const Object& pay = board.CardOf(*other).CompleteButton();
  ASSERT_TRUE(game.WaitUntil([&] { return late.opacity < 1; }, 15));
  game.journey.Tap(pay.WorldCenter());
  EXPECT_TRUE(other->IsDelivered());
  // Goes on frame by frame until the late card is hidden. Once it has begun to fade, its opacity
  // may not return to 1 in any of them.
  for (; late.IsActiveInHierarchy(); game.journey.Frames()) ASSERT_LT(late.opacity, 1);
}

TEST_F(Favour, IsAskedPaidAndOverAndNextWeekHeWantsSomethingElse) {
  // From Tuesday at 8:00, 56 hours lead to Thursday at 16:00, when there is no event yet. Three
  // hours more make it 19:00, and he asks.
  game.clock.Advance(TimeSpan::FromHours(2 * 24 + 8));
  town.StartAfter(16);
  EXPECT_FALSE(Event());
  game.clock.Advance(TimeSpan::FromHours(3));
  ASSERT_TRUE(game.WaitUntil([&] { return IsAsking(); }));
  game.journey.Wait(2);
  game.Shot("favour-1-asks");
  EXPECT_EQ(game.journey.Label("LiveOpsUIView/statusText"),
            "Fenn's order goes to your board.\nIt waits there for a day.");
  game.Kill();  // he may still answer
  game.Start();
  ASSERT_TRUE(Event());
  // Nobody has pressed the accept button, yet after the restart the event counts as joined.
  EXPECT_EQ(Event()->Status(), LiveOpsInstanceStatus::InProgress);
  game.Shot("favour-2-joined");
  board.Open();
  board.Rest();
  game.Shot("favour-3-order");
  const std::vector<int> wanted = Order()->ItemObjectives();
  EXPECT_EQ(Order()->CharacterId(), "fenn");

  game.Close();
  game.clock.Advance(TimeSpan::FromHours(2));
  game.Start();
  board.Open();
  board.Rest();
  // The order's day goes on while the game is closed: 24 hours less the 2 that have passed.
  EXPECT_LT(Order()->TimeToEnd(), TimeSpan::FromHours(22));

  const int coins = Coins();
  const int gems = Gems();
  board.GiveWhatIsMissing(*Order());
  board.TapComplete(*Order());
  EXPECT_FALSE(Event());  // with the payment
  game.Film("favour-4-paid", 12, 6);
  board.Rest();
  EXPECT_EQ(Coins(), coins + 400);
  EXPECT_EQ(Gems(), gems + 3);
  EXPECT_FALSE(Order());
  board.Close();
  game.Shot("favour-5-over");

  game.Close();
  game.clock.Advance(TimeSpan::FromDays(7));
  game.Start();
  board.Open();
  board.Rest();
  ASSERT_TRUE(Order());
  // A week later the event is back with a new order, whose items must not be the same as last
  // time.
  EXPECT_NE(Order()->ItemObjectives(), wanted);
}

TEST_F(Favour, WaitsBehindItsBadgeAndLeavesUnpaidAfterADay) {
  game.clock.Advance(TimeSpan::FromHours(2 * 24 + 8));
  town.StartAfter(16);
  EXPECT_FALSE(Event());
  game.Get<IGameSettingsModel>().ChangeLanguage("pt-BR");
  // The change of language reloads the game, so nothing may be asked of it until that is done.
  ASSERT_TRUE(game.WaitForReload());
  game.clock.Advance(TimeSpan::FromHours(1.5));
  ASSERT_TRUE(game.WaitUntil([&] { return IsAsking(); }));
  game.journey.Wait(2);
  game.Shot("favour-pt-asks");
  Press("LiveOpsUIView/acceptButton");
  ASSERT_TRUE(Event());
  game.Film("favour-pt-joined", 4, 10);
  board.Open();
  board.Rest();
  ASSERT_TRUE(Order());

  game.SaveNow();
  game.Kill();
  // One hour more than the order's day, so it runs out while the game is off. The save before the
  // kill makes sure that the accepted order is what the next start finds.
  game.clock.Advance(TimeSpan::FromHours(25));
  game.Start();
  EXPECT_FALSE(Event());
  board.Open();
  board.Rest();
  EXPECT_FALSE(Order());
  EXPECT_EQ(Coins(), 0);
  game.Close();
  // The line on the end of the event must still tell of the unpaid order: its rewards, with a
  // number after the #, and then the time since it began.
  EXPECT_THAT(game.folder.Read("data/analytics.jsonl"),
              testing::ContainsRegex(R"("event":"liveops_ended".*"order_rewards":"[^"]+#[0-9]+)"
                                     R"(.*"time_since_order_started")"));
}

// Killed in any frame from the tap to the last coin: he is paid once, and never asked twice.
TEST_F(Favour, IsPaidOnceHoweverTheGameDies) {
  RandomProvider lot(7);
  StartOnThursday();
  for (int week = 0; week < Rounds(3, 100); ++week) {
    SCOPED_TRACE(week);
    board.Open();
    board.Rest();
    ASSERT_TRUE(Order());
    board.GiveWhatIsMissing(*Order());
    board.Rest();
    // Puts the completed but unpaid order in the save, so that the coins and gems read next are
    // also those on disk.
    game.SaveNow();
    const int coins = Coins();
    const int gems = Gems();
    board.TapComplete(*Order());
    // From 0 to 119 frames, so the kill can fall before, during or after the payment.
    game.journey.Frames(lot.Range(0, 120));
    game.Kill();

    game.Start();
    board.Open();
    board.Rest();
    // The missing order is the sign that he was paid, and the event, the coins and the gems must
    // all say the same. A kill may undo the whole payment, but not a part of it.
    const bool isPaid = !Order();
    EXPECT_EQ(Event() == nullptr, isPaid);
    EXPECT_EQ(Coins(), coins + (isPaid ? 400 : 0));
    EXPECT_EQ(Gems(), gems + (isPaid ? 3 : 0));
    // If the payment was lost, the order is delivered now. Either way the week ends with exactly
    // 400 coins and 3 gems more.
    if (!isPaid) board.Deliver(*Order());
    EXPECT_EQ(Coins(), coins + 400);
    EXPECT_EQ(Gems(), gems + 3);
    EXPECT_FALSE(Event());
    game.Close();
    game.clock.Advance(TimeSpan::FromDays(7));
    game.Start();
  }
}
