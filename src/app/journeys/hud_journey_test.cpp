/*
 * Plays the game through its shell, with taps, escapes and simulated time, and checks what the top
 * bar, popups, toasts and open screens show. The tests change wallets, energy or experience
 * through the models and then let frames pass, because the displays follow later: when a flight
 * lands, a counter has bounced or a popup is taken. Settings and replaced services are put in
 * place before Start, which boots the game and skips the story's acts. After Kill, Close or a
 * reload the same fixture goes on with a new run, so models are looked up again rather than kept.
 * The fixture's destructor fails any of its tests that left errors behind.
 */
#include <gmock/gmock.h>

#include <filesystem>
#include <random>

#include "ads/testing/fake_ads.h"
#include "app/pause_manager.h"
#include "app/testing/board_screen_moves.h"
#include "app/testing/hud_moves.h"
#include "app/testing/story_moves.h"
#include "app/testing/test_game.h"
#include "board/discovery/item_progression_model.h"
#include "board/flights/flight_space.h"
#include "board/input/item_selection_model.h"
#include "board/reward_box/reward_inventory_model.h"
#include "catalog/card_pack_database.h"
#include "economy/collect_announcer.h"
#include "economy/energy/energy.h"
#include "economy/level/level.h"
#include "economy/rewards/reward_manager.h"
#include "economy/shop/shop_state_provider.h"
#include "hud/board_item_info_model.h"
#include "hud/collectible_arrivals.h"
#include "hud/persistent_ui_model.h"
#include "hud/restoration_selection_ui_model.h"
#include "hud/shop_entrance.h"
#include "hud/special_store_toast_ui_model.h"
#include "hud/toast_notification_model.h"
#include "hud/view/feedback/multiple_earned_item.h"
#include "hud/view/persistent_ui_controller.h"
#include "hud/view/popups/not_enough_currency_popup.h"
#include "hud/view/top_bar_raiser.h"
#include "items/collectibles/collectible_item_manager_model.h"
#include "items/collectibles/infinite_energy.h"
#include "items/generators/source_item_manager_model.h"
#include "items/generators/source_item_model.h"
#include "options/game_settings_model.h"
#include "orders/quest_item_selection_manager_model.h"
#include "persistence/persistence_file_manager.h"
#include "platform/engine/drawing/testing/blind_painter.h"
#include "ui/closeable_ui_manager.h"
#include "ui/fade_to_black.h"
#include "ui/popup_manager.h"
#include "ui/priority_trigger_manager.h"
#include "ui/view/generic_popups.h"
#include "ui/view/persistent_ui_animation.h"

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

namespace {

class HudJourney : public testing::Test {
 protected:
  // Written here, before a test can call Start, so that each test of the fixture begins with
  // buying energy unlocked.
  HudJourney() { Unlock("energy-buy"); }
  ~HudJourney() override { EXPECT_THAT(game.Errors(), IsEmpty()); }

  // Sets the condition to zero completed quests, which a new game already meets. Tests that need a
  // further feature call this before Start.
  void Unlock(const std::string& feature) {
    game.WriteAsset("Settings/Remote/" + feature + "-unlock-settings.json",
                    R"({"unlockType": "CompletedQuests", "value": 0})");
  }
  // Also boots the game again after Kill or Close, on what the earlier run has saved. After a
  // reload the game is already running, so there Arrive alone is called.
  void Start() {
    game.Start();
    Arrive();
  }
  void Arrive() {
    StoryMoves(game).SkipActs();
    journey.Wait(2.5);
  }

  // Waits until the pause manager has reacted to the pause, moves the clock while the game is
  // still paused so that the time counts as absence, and then resumes. A failed ASSERT ends this
  // helper but not the test that called it.
  void ComeBack(TimeSpan after = {}) {  // to a game in the background
    ASSERT_TRUE(game.WaitUntil([this] { return game.Get<IPauseManagerModel>().IsLoading(); }));
    game.clock.Advance(after);
    journey.GetShell().SetPaused(false);
  }

  // Looks the wallet up on each call, so it can be used again after a restart or reload. A
  // reference kept by a test could outlive the session it came from.
  ICurrencyWalletModel& Coins() {
    return game.Get<IWalletsProvider>().GetActiveSoftCurrencyWallet();
  }
  ICurrencyWalletModel& Gems() { return game.Get<IWalletsProvider>().GetHardCurrencyWallet(); }
  IEnergyModel& Energy() { return game.Get<IEnergyModel>(); }

  // Credits the wallet at once and then starts the flight that belongs to it. Until the flight
  // lands the counter shows less than the wallet holds, and several tests rest on that gap.
  void EarnWithFlight(int coins) {
    Coins().Earn(coins, CurrencyEarnSource::Unknown);
    game.Get<CollectAnnouncer>().Collect(FlightToGround(ScreenToFlight({540, 1200})), 901002, true,
                                         RewardType::Other);
  }
  // Each new number, once.
  std::vector<std::string> Watch(const std::string& counter, double seconds) {
    // Begins with the number shown now, so the result is never empty and back() is valid. Sampling
    // takes 60 looks for a second: 0.5 gives 30. A number is compared with the last one noted, not
    // with all of them, so one that comes back after a change is listed again.
    std::vector<std::string> numbers = {hud.Counter(counter)};
    for (int frame = 0; frame < seconds * 60; ++frame) {
      journey.Frames();
      if (hud.Counter(counter) != numbers.back()) numbers.push_back(hud.Counter(counter));
    }
    return numbers;
  }

  // Declared before the game, so it is destroyed after it. The ad test hands this object to the
  // game's services as an existing one, and it has to outlive them.
  FakeAds ads;
  TestGame game;
  Journey& journey = game.journey;
  HudMoves hud{game};
  BoardScreenMoves board{game};
};

// Stands in for the shop and notes its calls as letters, o for opening and r for a rejected offer,
// so that one string comparison checks both their number and their order.
struct ShopOfGems : IShopEntrance {
  bool IsOpen() const override { return isOpen; }
  bool IsSectionEnabled(ShopSection) const override { return true; }
  void Open(ShopSection) override { told += 'o'; }
  void RaiseNotEnoughCurrencyOfferRejected() override { told += 'r'; }

  // Set by the test alone; Open leaves it as it is.
  bool isOpen = false;
  std::string told;
};

constexpr Vec2Int kMiddleCell = {4, 3};
constexpr int kToolCabinet = 100003;

}  // namespace

// One long run in which each part starts from the state the part before has left. Gems go from 50
// to 40 for a refill and to 43 with the levels. Energy is used up, refilled to 100, and raised to
// 130 by two levels. Changing an amount early on shifts the numbers further down.
TEST_F(HudJourney, EarnsRunsDryBuysEnergyAndGainsTwoLevels) {
  Start();
  game.Shot("hud-map");
  // With nothing open, Escape asks whether to leave the game; the second Escape closes that
  // question again.
  hud.Escape();
  journey.Wait(0.6);
  game.Shot("hud-leave");
  EXPECT_EQ(hud.OpenScreens(), "close_game");
  hud.Escape();

  board.Open();
  EarnWithFlight(1240);
  // Leaves the board while the coins are still in the air. The full sum must reach the counter all
  // the same.
  hud.Escape();
  journey.Wait(1.5);
  EXPECT_EQ(hud.Counter("coins"), "1,240");
  EXPECT_EQ(hud.OpenScreens(), "");

  board.Open();
  board.Put(kMiddleCell, kToolCabinet);
  // Uses up all the energy, so that the next use of the cabinet opens the recovery window instead
  // of bringing out an item.
  EXPECT_TRUE(Energy().Consume(100));
  board.Use(kMiddleCell);
  EXPECT_EQ(hud.OpenScreens(), "board energy-recovery");
  // Pressed without any wait after the window opened, so the press must not count and the gems
  // stay at 50. The later purchase waits 0.6 seconds first.
  journey.Press("buyEnergy");  // the finger that was still tapping
  EXPECT_EQ(Gems().Current(), 50);
  hud.Escape();
  const std::string tooLittle = "Not enough energy.\nTap to get some.";
  EXPECT_EQ(journey.Label("itemInfo/description"), tooLittle);
  // The free cells are noted before any is filled, since filling changes what the loop tests. The
  // same list then clears just these cells and leaves the cabinet in the middle.
  std::vector<Vec2Int> free;
  for (const BoardEntryModel& cell : game.Get<BoardGrid>()) {
    if (!cell.HasItem()) free.push_back(cell.Position());
  }
  for (const Vec2Int cell : free) board.Put(cell, kToolCabinet);
  const std::string noRoom = "No room. Merge or sell something.";
  EXPECT_EQ(journey.Label("itemInfo/description"), noRoom);
  // A full board outranks missing energy in the panel: the text stays the same whether there is
  // energy or not. With the 20 spent again and the cells cleared, the energy text returns.
  Energy().Add(20, EnergyRestoreSource{});
  EXPECT_EQ(journey.Label("itemInfo/description"), noRoom);
  EXPECT_TRUE(Energy().Consume(20));
  for (const Vec2Int cell : free) board.Clear(cell);
  EXPECT_EQ(journey.Label("itemInfo/description"), tooLittle);
  board.Use(kMiddleCell);
  journey.Wait(0.6);
  game.Shot("hud-energy");
  journey.Press("buyEnergy");
  journey.Tap(journey.Find("buyEnergy").WorldCenter());  // a double tap buys once
  // The price is taken at once, 50 - 10 = 40, and a second purchase would have made it 30. The
  // energy still flies, so its counter reads 0 until the filming has let enough time pass.
  EXPECT_EQ(hud.Counter("gems"), "40");
  EXPECT_EQ(hud.Counter("energy"), "0");
  game.Film("hud-refill", 12, 7);
  EXPECT_EQ(hud.Counter("energy"), "100");
  EXPECT_NE(journey.Label("itemInfo/description"), tooLittle);
  EXPECT_FALSE(journey.IsShown("energy/timer"));
  hud.Escape();

  int ends = 0;
  const auto listening = game.Get<ILevelModel>().OnFeedbackEnded.Subscribe([&] { ++ends; });
  // Enough experience for two levels at once. The level counter waits for the stars, and the two
  // levels are then shown one after the other.
  game.Get<ILevelModel>().AddExperience(45);
  EXPECT_EQ(hud.Counter("level"), "1") << "no star has landed";
  game.Film("hud-level", 12, 10);
  EXPECT_EQ(journey.Label("levelText"), "2");
  EXPECT_EQ(journey.Label("rewardContainer/amount"), "+15");
  // Escape must leave the level popup standing, or the button pressed next would be gone.
  hud.Escape();
  journey.Press("takeRewards");
  journey.Wait(2.5);
  game.Shot("hud-level-3");
  EXPECT_EQ(journey.Label("levelText"), "3");
  // The feedback ends once for the whole series, not once per level. The second level is still
  // untaken here, which is why TakeLevels then finds one.
  EXPECT_EQ(ends, 0);
  EXPECT_EQ(hud.TakeLevels(), 1);
  journey.Wait(1.5);
  EXPECT_EQ(ends, 1);
  EXPECT_EQ(hud.Counter("level"), "3");
  // Both levels together pay 30 energy and 3 gems: 100 + 30 = 130 and 40 + 3 = 43.
  EXPECT_EQ(hud.Counter("energy"), "130");
  EXPECT_EQ(hud.Counter("gems"), "43");
  hud.Escape();
  journey.Wait(0.5);
  // Back on the map, the mark on the board button tells that a reward waits in the box. The single
  // press on the box below empties it and makes the box disappear.
  EXPECT_TRUE(journey.IsShown("openBoard/notification"));

  board.Open();
  journey.Wait(0.5);
  game.Shot("hud-board");
  journey.Press("rewardBox");
  EXPECT_FALSE(journey.IsShown("rewardBox"));
  EXPECT_FALSE(game.Get<RewardInventoryModel>().HasItems());
}

// The level popup does not appear in OpenScreens, so "board" is what is read while it stands over
// the board. Screens opened above it must close on Escape, and the popup itself must stay until
// its rewards are taken.
TEST_F(HudJourney, DuringALevelUpEscapeClosesOnlyWhatStandsOverIt) {
  Start();
  board.Open();
  game.Get<ILevelModel>().AddExperience(15);
  journey.Wait(3);
  game.Get<ItemProgressionModel>().Open(kToolCabinet);
  journey.Wait(0.6);
  // Makes sure that something did open on top. Without this check the loop would pass with nothing
  // to close.
  ASSERT_NE(hud.OpenScreens(), "board");
  // The first press closes the progression window. The second finds the level popup in front and
  // must close neither it nor the board beneath.
  for (int press = 0; press < 2; ++press) {
    hud.Escape();
    EXPECT_EQ(hud.OpenScreens(), "board");
  }
  EXPECT_EQ(hud.TakeLevels(), 1);
  journey.Wait(1);
  hud.Escape();
  EXPECT_EQ(hud.OpenScreens(), "");

  // Nothing is open here, so this brings up the question about leaving. The level popup then joins
  // it, and the next Escape must close the question.
  hud.Escape();
  game.Get<ILevelModel>().AddExperience(25);
  journey.Wait(1);
  ASSERT_TRUE(journey.IsShown("takeRewards") && journey.IsShown("rejectButton"));
  hud.Escape();
  EXPECT_EQ(hud.OpenScreens(), "");
}

// Follows 50 coins three times: landing on a free bar, landing while a popup covers the bar, and
// cut off in flight by the end of the process. The wallet has them from the start in each case,
// while the counter and the quest marker wait for the landing.
TEST_F(HudJourney, CoinsAreCountedWhenTheyLandAndKeptWhenTheGameDiesBefore) {
  Start();
  EarnWithFlight(50);
  EXPECT_THAT(Watch("coins", 0.5), ElementsAre("0"));
  EXPECT_EQ(journey.Label("questMarker/text"), "0/20") << "the coins still fly";
  EXPECT_FALSE(journey.IsShown("openQuests/notification"));
  const std::vector<std::string> numbers = Watch("coins", 1);
  EXPECT_EQ(journey.Label("questMarker/text"), "50/20");
  EXPECT_TRUE(journey.IsShown("openQuests/notification"));
  // More than ten different numbers show that the counter ran up to 50 and did not jump there.
  EXPECT_GT(numbers.size(), 10u);
  EXPECT_EQ(numbers.back(), "50");
  EXPECT_FALSE(journey.IsShown("coins/shine"));

  // Fails because there are 50 gems. The popup it brings lies over the top bar, which therefore
  // has to be raised for the landing and lowered afterwards.
  EXPECT_FALSE(Gems().Spend(87));  // its popup covers the bar
  EarnWithFlight(50);
  journey.Wait(0.75);
  game.Shot("hud-raised");
  EXPECT_TRUE(game.Get<TopBarRaiser>().IsRaised());
  journey.Wait(1);
  EXPECT_FALSE(game.Get<TopBarRaiser>().IsRaised());
  EXPECT_EQ(hud.Counter("coins"), "100");
  // Closing the popup during the flight must bring the bar back down at once, since there is
  // nothing left to rise above.
  EarnWithFlight(50);
  hud.Escape();
  EXPECT_FALSE(game.Get<TopBarRaiser>().IsRaised());
  EXPECT_EQ(journey.Find("TopBarView").opacity, 1);

  journey.Frames(2);
  EXPECT_EQ(hud.Counter("coins"), "100");
  // Ends the process with the last 50 still in the air and the counter at 100. The next start
  // shows 150, so what is saved is the wallet's sum and not the number on display.
  game.Kill();
  Start();
  EXPECT_EQ(hud.Counter("coins"), "150");
}

// Raises the arrival event directly, so that the length of each frame can be chosen and no real
// flight disturbs the count.
TEST_F(HudJourney, ACounterStepsByTheLengthOfEachFrame) {
  Start();
  const auto land = [&](int category) {
    game.Get<CollectibleArrivals>().OnDynamicUpdateSet.Raise(category, 1, 0.5f, 1.5f);
  };
  Coins().Earn(10, CurrencyEarnSource::Unknown);
  // An arrival of another category must not set the coins counting, although the wallet already
  // holds 10 that are not shown.
  land(902);
  EXPECT_THAT(Watch("coins", 0.2), ElementsAre("0"));

  journey.GetShell().Step(0);
  land(901);
  std::string numbers;
  // The expected numbers fit an even count over one second. After 0.25 seconds 2.5 is shown as 3,
  // after 0.5 it is 5, after 0.55 the 5.5 is shown as 6, and the frame of two seconds stops at 10
  // without overshooting.
  for (const double seconds : {0.25, 0.25, 0.05, 2.0}) {
    journey.GetShell().Step(seconds);
    numbers += hud.Counter("coins") + " ";
  }
  EXPECT_EQ(numbers, "3 5 6 10 ");

  Coins().Earn(100, CurrencyEarnSource::Unknown);
  land(901);
  // Spending during a count ends it: 10 + 100 - 7 = 103 is shown at once. Watching for 1.2 seconds
  // outlasts the one-second count, so a count still running would be seen.
  EXPECT_TRUE(Coins().Spend(7));
  EXPECT_THAT(Watch("coins", 1.2), ElementsAre("103"));
}

// Spent energy shows after a short delay and in one step. Two uses of 10 in quick succession go
// from 100 straight to 80, without 90 in between.
TEST_F(HudJourney, EnergyChangesWhenItsCounterHasBounced) {
  Start();
  EXPECT_TRUE(Energy().Consume(10));
  EXPECT_THAT(Watch("energy", 0.2), ElementsAre("100"));
  EXPECT_TRUE(Energy().Consume(10));  // a quick second tap
  EXPECT_THAT(Watch("energy", 0.5), ElementsAre("100", "80"));

  // The first 10 have reached the counter by the time the board has come to rest. The two sums
  // earned on the board are then shown together on the map, from 10 to 30 in one step.
  Coins().Earn(10, CurrencyEarnSource::Unknown);
  board.Open();
  board.Rest();
  Coins().Earn(10, CurrencyEarnSource::Unknown);
  Coins().Earn(10, CurrencyEarnSource::Unknown);
  hud.Escape();
  EXPECT_THAT(Watch("coins", 0.5), ElementsAre("10", "30"));
}

// Coins that no flight announces must not stay uncounted. The counter gives a flight time to
// arrive, more than 5 seconds and less than 11, and then jumps to the sum. Closing the shop cuts
// this wait short: the next 10 show within a second.
TEST_F(HudJourney, WhatIsPaidWithoutAFlightIsCountedAllTheSame) {
  Start();
  const auto earn = [this] { Coins().Earn(10, CurrencyEarnSource::Unknown); };
  earn();
  EXPECT_THAT(Watch("coins", 5), ElementsAre("0"));
  EXPECT_THAT(Watch("coins", 6), ElementsAre("0", "10"));
  earn();
  game.Get<ShopStateProvider>().SetAsOpen();
  game.Get<ShopStateProvider>().SetAsClosed();
  EXPECT_THAT(Watch("coins", 1), ElementsAre("10", "20"));
}

// The 20 seconds are longer than the wait after which unannounced payments are counted. The
// level's 15 energy must still be held back until the popup is taken, and then count up from 100
// to 115 with a flight.
TEST_F(HudJourney, WhatANewLevelPaysLandsHoweverLongItIsRead) {
  Start();
  game.Get<ILevelModel>().AddExperience(15);
  journey.Wait(20);
  EXPECT_EQ(hud.Counter("energy"), "100");
  journey.Press("takeRewards");
  EXPECT_GT(Watch("energy", 3).size(), 5u) << "it counts up";
  EXPECT_EQ(hud.Counter("energy"), "115");
}

// The same rule for the window of earned rewards. GrantRewards pays and Enable shows: the end sum
// is 50 + 9 = 59, where a second payment would give 68.
TEST_F(HudJourney, WhatHeIsToldAboutIsCountedWhenItLandsHoweverLongHeReads) {
  Start();
  const std::vector<GenericRewardSettings> gems = {
      {.currencyReward = CurrencyRewardSettings{CurrencyType::Hard, 9}}};
  game.Get<IRewardManagerModel>().GrantRewards(gems, false, RewardType::Daily,
                                               RewardSource::DailyRewards);
  game.Get<MultipleEarnedItemController>().Enable(gems, RewardType::Daily);
  // Longer than the wait for unannounced payments, so it shows that the gems are held back for the
  // window.
  journey.Wait(20);
  EXPECT_EQ(hud.Counter("gems"), "50");
  journey.Tap({540, 300});
  EXPECT_GT(Watch("gems", 3).size(), 5u) << "it counts up";
  EXPECT_EQ(hud.Counter("gems"), "59");
}

// While an item is held, neither the level popup nor its energy may appear, even after 12 seconds.
// The popup comes once the item has been released.
TEST_F(HudJourney, ANewLevelWaitsForTheThingInHisHand) {
  Start();
  board.Open();
  board.Put(kMiddleCell, kToolCabinet);
  board.Lift(kMiddleCell);
  game.Get<ILevelModel>().AddExperience(15);
  journey.Wait(12);
  EXPECT_FALSE(journey.IsShown("takeRewards"));
  EXPECT_EQ(hud.Counter("energy"), "100");
  board.Release();
  journey.Wait(3);
  EXPECT_TRUE(journey.IsShown("takeRewards"));
}

// Here the item is lifted after the experience was added but before the popup has come, half a
// second in. The popup must check the hand when it is due, not when the experience arrives.
TEST_F(HudJourney, SoItDoesForWhatHeTakesWhileItsStarsFly) {
  Start();
  board.Open();
  board.Put(kMiddleCell, kToolCabinet);
  game.Get<CollectibleArrivals>().OnMovementStarted.Raise(903);
  game.Get<ILevelModel>().AddExperience(15);
  journey.Wait(0.5);
  board.Lift(kMiddleCell);
  journey.Wait(3);
  EXPECT_FALSE(journey.IsShown("takeRewards"));
  board.Release();
  journey.Wait(3);
  EXPECT_TRUE(journey.IsShown("takeRewards"));
}

// Popups that open by themselves wait for their turn from the priority manager. A registered
// trigger gets no turn while an item is held, and gets it within a second of the release.
TEST_F(HudJourney, NothingOpensByItselfWhileHeHoldsAThing) {
  Start();
  board.Open();
  board.Put(kMiddleCell, kToolCabinet);
  board.Lift(kMiddleCell);
  PriorityTrigger popup(PriorityTriggerType::LiveOps);
  bool isOpen = false;
  // Declared after popup and isOpen, so it is destroyed before them and its callback cannot run on
  // variables that are gone.
  const Subscription turn = popup.OnTriggered.Subscribe([&](PriorityTurn) { isOpen = true; });
  game.Get<IPriorityTriggerManager>().RegisterTrigger(popup);
  journey.Wait(1);
  EXPECT_FALSE(isOpen);
  board.Release();
  journey.Wait(1);
  EXPECT_TRUE(isOpen);
}

// Replaces the level table before the start. Level 2 pays a card pack, whose icon must come from
// the pack database, and level 3 has an empty reward list, for which the button reads "OK".
TEST_F(HudJourney, ALevelMayPayAnEnvelopeOrNothing) {
  game.WriteAsset("Settings/Remote/level-progression-settings.json",
                  R"({"levels": [{"level": 2, "xpObjective": 10,
                      "rewards": [{"genericLiveOpsReward": {"eventCardPackId": 1}}]},
                      {"level": 3, "xpObjective": 10, "rewards": []}]})");
  Start();
  game.Get<ILevelModel>().AddExperience(10);
  journey.Wait(4);
  const auto& packs = game.Get<CardPackDatabase>();
  EXPECT_EQ(journey.Find("rewardContainer/itemIcon").Get<Image>()->Sprite(),
            packs.GetPackSpriteById(1));
  journey.Press("takeRewards");
  game.Get<ILevelModel>().AddExperience(10);
  journey.Wait(4);
  EXPECT_EQ(journey.Label("takeRewards/buttonText"), "OK");
}

// First without a shop, then with one that notes its calls. The popup names the difference between
// price and purse, 87 - 50 = 37.
TEST_F(HudJourney, MissingGemsLeadToTheShopOnlyWhereThereIsOne) {
  Start();
  EXPECT_FALSE(Gems().Spend(87));
  journey.Wait(0.6);
  game.Shot("hud-short");
  EXPECT_EQ(journey.Label("missingQuantityText"), "37");
  EXPECT_FALSE(journey.IsShown("openShopButton"));
  journey.Press("okButton");

  ShopOfGems shop;
  // Both entrances need the shop: the popup for its button, and the top bar for the tap on the
  // gems.
  game.Get<NotEnoughCurrencyPopupUIController>().SetShopModel(shop);
  game.Get<PersistentUIController>().HardCurrencyUIController().SetShopModel(shop);
  EXPECT_FALSE(Gems().Spend(87));
  journey.Press("openShopButton");
  EXPECT_FALSE(Gems().Spend(87));
  hud.Escape();
  journey.Press("TopBarView/gems/pill");
  shop.isOpen = true;
  EXPECT_FALSE(Gems().Spend(87));
  // The first o is the popup's button, r the Escape that turned the offer down, and the second o
  // the tap on the gems. The last o comes from the failed payment while the shop counts as open:
  // it leads there directly and leaves no popup behind.
  EXPECT_EQ(shop.told, "oroo");
  EXPECT_EQ(hud.OpenScreens(), "");
}

// Goes through three windows, two on the map and one over the board. Starts through the board
// moves, so Arrive is called by itself instead of Start.
TEST_F(HudJourney, ATapBesideAWindowClosesItAsItsCrossDoes) {
  board.StartWithEverythingOpen();
  Arrive();
  // Checks that the window is there before the tap, since a window that never opened would pass as
  // closed. It looks for a part of the text because the board may be listed beneath.
  const auto tapBeside = [this](const std::string& screen) {
    journey.Wait(1.5);  // another finger than that which closed the last
    EXPECT_THAT(hud.OpenScreens(), HasSubstr(screen));
    journey.Tap({540, 1700});
    EXPECT_THAT(hud.OpenScreens(), Not(HasSubstr(screen)));
  };
  journey.Press("TopBarView/energy/pill");
  tapBeside("energy-recovery");
  EXPECT_FALSE(Gems().Spend(87));
  tapBeside("insufficient_currency");
  board.Open();
  journey.Press("storage/body");
  tapBeside("storageInventory");
}

// A new game has no coins, so a price of 1 is already too high. The toast speaks of orders and not
// of the thing that was to be paid.
TEST_F(HudJourney, MissingCoinsAreToldWhateverTheyWereFor) {
  Start();
  EXPECT_FALSE(Coins().Spend(1));
  EXPECT_EQ(journey.Label("toast/message"), "Not enough coins. An order will fix that.");
}

// The settings allow one ad, worth 20 energy, until the next midnight. With 10 left after the
// spending, one ad makes 30. After that the button shows a clock and cannot be pressed.
TEST_F(HudJourney, AdsRefillUntilTheyAreUsedUp) {
  game.WriteAsset("Settings/Remote/energy-settings.json", R"({
    "startingEnergy": 100, "maxEnergy": 100, "maxRechargeTimer": 120, "recoveryHCCost": 10,
    "recoveryHCAmount": 100, "costMultiplier": 1.5,
    "currencyResetSettings": {"resetType": "MidnightReset"},
    "adQuantitySettings": {"default": {"recoveryCostType": "CurrencyOrAd", "recoveryAdAmount": 20,
      "adLimit": 1, "adResetSettings": {"resetType": "MidnightReset"}}}})");
  // Registered before Start, because that is when the services are built. The game's own ad
  // manager is removed first, so that the fixture's object is the one found under this interface.
  game.installers.services.push_back([this](Scope& services) {
    services.Remove<IAdManager>();
    services.AddExisting<IAdManager>(ads);
  });
  Start();
  EXPECT_TRUE(Energy().Consume(90));
  journey.Press("TopBarView/energy/pill");
  journey.Wait(0.6);
  game.Shot("hud-energy-ad");
  journey.Press("watchForEnergy");
  ads.Watch();
  journey.Wait(1.5);
  game.Shot("hud-energy-no-ad");
  EXPECT_EQ(hud.Counter("energy"), "30");
  EXPECT_THAT(journey.Label("watchForEnergy/text"), HasSubstr("Clock"));
  EXPECT_FALSE(journey.Find("watchForEnergy").isInteractable);

  hud.Escape();
  // A whole day contains a midnight whatever the hour of the start, so the limit is reset. The
  // waiting time on the button must not have run below zero and show a minus sign.
  game.clock.Advance(TimeSpan::FromDays(1));  // in the background
  journey.Press("TopBarView/energy/pill");
  EXPECT_THAT(journey.Label("watchForEnergy/text"), Not(HasSubstr("-")));
}

// The tea gives two minutes in which a timer stands in place of the energy amount. During them a
// tap on the energy opens nothing, and the effect survives closing and starting the game again.
TEST_F(HudJourney, TeaTakesThePlaceOfTheEnergy) {
  Start();
  board.Open();
  board.Put(kMiddleCell, 604000);
  board.Use(kMiddleCell);
  journey.Wait(0.4);
  game.Shot("hud-tea");
  EXPECT_THAT(journey.Label("collectibleToast/message"), HasSubstr("2m"));
  EXPECT_EQ(game.Get<IBoardItemInfoModel>().SelectedItem(), nullptr);
  // Two values are accepted because time goes on between the use and the look.
  EXPECT_THAT(journey.Label("energy/timer"), testing::AnyOf("2:00", "1:59"));
  EXPECT_FALSE(journey.IsShown("energy/amount"));
  journey.Tap(journey.Find("TopBarView/energy").WorldCenter());
  EXPECT_EQ(hud.OpenScreens(), "board");

  game.Close();
  Start();
  EXPECT_FALSE(journey.IsShown("energy/amount")) << "the tea is still there";
  game.clock.Advance(TimeSpan::FromMinutes(2));
  journey.Wait(1.5);
  EXPECT_EQ(hud.Counter("energy"), "100");
  EXPECT_FALSE(journey.IsShown("energy/timer"));

  // 4500 seconds are 75 minutes. The timer must go on counting minutes beyond 60 instead of
  // starting an hour.
  game.Get<IInfiniteEnergyModel>().ActivateTimedEffect(5 * 900);  // of five full pots
  journey.Frames(2);
  game.Shot("hud-much-tea");
  EXPECT_THAT(journey.Label("energy/timer"), testing::AnyOf("75:00", "74:59"));
}

// The info panel must react to its own item and ignore the others. Events are raised by hand for
// two equal cabinets, so the item itself and not its kind decides.
TEST_F(HudJourney, ThePanelFollowsTheSelectedItemAlone) {
  Start();
  board.Open();
  auto& info = game.Get<IBoardItemInfoModel>();
  auto& generators = game.Get<ISourceItemManagerModel>();
  // This reference ends with the item: a coin is put on the same cell further down, so it must not
  // be used after that.
  const BoardItemModel& other = board.Put({4, 2}, kToolCabinet);
  const BoardItemModel& cabinet = board.Put(kMiddleCell, kToolCabinet);
  board.Tap(kMiddleCell);
  int looks = 0;
  const auto listening = info.OnSelectedItemChanged.Subscribe([&] { ++looks; });
  generators.OnChargeCountChanged.Raise(SourceOf(other));
  EXPECT_EQ(looks, 0);
  generators.OnChargeCountChanged.Raise(SourceOf(cabinet));
  EXPECT_EQ(looks, 1);

  constexpr int kCoin = 901001;
  board.Put({4, 2}, kCoin);
  game.Get<ICollectibleItemManagerModel>().FakeCollect(board.At({4, 2}));
  EXPECT_EQ(info.SelectedItem(), &cabinet);

  board.Close();
  EXPECT_EQ(info.SelectedItem(), &cabinet);
  // A cell that is still hidden can be selected, but it has nothing to tell, so the panel is
  // emptied.
  game.Get<ItemSelectionModel>().SelectEntry(board.At({0, 0}));  // still hidden
  EXPECT_EQ(info.SelectedItem(), nullptr);
}

// Bought with full energy, so the refill goes above the maximum: 100 + 100 = 200. Which picture
// flies depends on the setting.
TEST_F(HudJourney, WithEffectsOffARefillFliesAsABolt) {
  Start();
  game.Get<IGameSettingsModel>().ToggleBoardEffectsEnabled(false);
  journey.Press("TopBarView/energy/pill");
  journey.Press("buyEnergy");
  // Short enough to look at the stage while the refill is still in the air, as the landing comes
  // later.
  journey.Wait(0.2);
  std::vector<std::string> seen;
  for (const Image* image : game.Engine().stage.Root().Collect<Image>(false)) {
    seen.push_back(image->Sprite());
  }
  EXPECT_THAT(seen, Contains(HasSubstr("Item-902000")));
  EXPECT_THAT(seen, Not(Contains(HasSubstr("Item-902004"))));
  journey.Wait(2);
  EXPECT_EQ(hud.Counter("energy"), "200");
}

// Uses an item at both ends of a row and then in the middle. At the ends the toast is pushed
// inside the screen; in the middle it must stand centred over its cell, to within a pixel.
TEST_F(HudJourney, AToastStandsWholeAtTheEdgeAndTheNextOverItsCell) {
  Start();
  board.Open();
  for (const Vec2Int cell : {Vec2Int{4, 0}, {4, 6}, kMiddleCell}) {
    board.Put(cell, 604002);
    board.Use(cell);
    journey.Wait(0.3);
    game.Shot(fmt::format("hud-toast-{}", cell.y));
    const Rect toast = journey.Find("collectibleToast/pill").WorldRect();
    EXPECT_GE(toast.Left(), 0);
    EXPECT_LE(toast.Right(), kScreenSize.x);
    if (cell == kMiddleCell) EXPECT_NEAR(toast.Center().x, board.PixelOf(cell).x, 1);
  }
}

// A toast lasts between one and two seconds. The second is called after one second, and a second
// later it is still fully visible with nothing finished: the new call has replaced the first toast
// along with its end. So the end is reported once for the two.
TEST_F(HudJourney, AThingOfASpecialStoreIsShownForAMoment) {
  Start();
  int finished = 0;
  const auto& store = game.Get<SpecialStoreToastUIModel>();
  const Subscription heard = store.OnAnimationFinished.Subscribe([&] { finished++; });
  for (const int itemId : {102002, 101003}) {  // the second begins anew
    store.CallToast(itemId);
    journey.Wait(1);
    game.Shot(fmt::format("hud-special-store-{}", itemId));
    EXPECT_EQ(journey.Find("specialStoreToast/rise").opacity, 1);
    EXPECT_EQ(finished, 0);
  }
  journey.Wait(1);
  EXPECT_EQ(journey.Find("specialStoreToast/rise").opacity, 0);
  EXPECT_EQ(finished, 1);
}

// Reports the refusals one by one, in English and then, after a reload, in Portuguese, and
// compares the texts of the two rounds.
TEST_F(HudJourney, EveryRefusalIsExplainedInBothLanguages) {
  using enum ToastNotificationType;
  Start();
  std::map<long long, std::string> said;
  for (const bool isEnglish : {true, false}) {
    board.Open();
    // Fetched inside the loop, since changing the language reloads the game between the rounds.
    auto& toasts = game.Get<IToastNotificationModel>();
    for (const EnumName& type : EnumNames<ToastNotificationType>::all) {
      if (type.name == "FullBoard") continue;  // told only to who insists
      toasts.Report(static_cast<ToastNotificationType>(type.value));
      const std::string text = journey.Label("toast/message");
      EXPECT_THAT(text, Not(HasSubstr("Main/")));
      // The exchange stores the new text and returns the old one. In the first round the old one
      // is empty, so this demands some text; in the second it is the English one, so this demands
      // a translation.
      EXPECT_NE(std::exchange(said[type.value], text), text) << type.name;
      journey.Wait(0.3);
      EXPECT_LT(journey.Find("toast/pill").Size().x, kScreenSize.x - 48) << text;
      game.Shot(fmt::format("hud-refusal-{}-{}", type.name, isEnglish ? "en" : "pt"));
      if (type.name != "EventTaskCompleted") continue;
      // The message about a finished task must not be pushed aside by a refusal that follows it.
      // The two seconds afterwards let it go before the next type is reported.
      toasts.Report(ChestLocked);
      EXPECT_EQ(journey.Label("toast/message"), text);
      journey.Wait(2);
    }
    if (!isEnglish) break;
    game.Get<IGameSettingsModel>().ChangeLanguage("pt-BR");
    ASSERT_TRUE(game.WaitForReload());
    Arrive();
  }
}

// The flag is set directly to stand for an order being finished. Using the ordered item in that
// moment is refused, and the refusal must show as a toast.
TEST_F(HudJourney, TheOrdersRefusalsAreToldToo) {
  constexpr int kFirstOrdered = 102002;
  Start();
  board.Open();
  board.Put(kMiddleCell, kFirstOrdered);
  game.Get<QuestItemSelectionManagerModel>().isInQuestFinishAnimation = true;
  board.Use(kMiddleCell);
  EXPECT_TRUE(journey.IsShown("toast/message"));
}

// A lost connection first shows a small sign, after 3 seconds at the latest, and by 7 seconds a
// popup that blocks the game. Nothing but the returning connection removes the popup: not Escape,
// a tap beside it, or code that closes the screens.
TEST_F(HudJourney, WaitsForTheConnectionOnlyAfterAWhile) {
  Start();
  Device& device = game.Engine().device;
  device.SetReachable(false);
  journey.Wait(3);
  EXPECT_TRUE(journey.IsShown("disconnectContainer"));
  device.SetReachable(true);
  // Long enough that a wait left running from the first loss would bring the popup, although the
  // connection is back.
  journey.Wait(5);
  EXPECT_EQ(hud.OpenScreens(), "");

  device.SetReachable(false);
  journey.Wait(7);
  game.Shot("hud-offline");
  hud.Escape();
  journey.Tap({20, 1700});
  EXPECT_EQ(hud.OpenScreens(), "no-connection-popup");
  game.Get<IPersistentUIModel>().SetAllButtonsInteractableState(true);  // as the end of an act does
  hud.Escape();
  EXPECT_EQ(hud.OpenScreens(), "no-connection-popup");
  game.Get<ICloseableUIManager>().CloseScreens();  // and its beginning
  journey.Frames(2);
  EXPECT_EQ(hud.OpenScreens(), "no-connection-popup");
  device.SetReachable(true);
  journey.Wait(1.1);
  EXPECT_EQ(hud.OpenScreens(), "");
  EXPECT_FALSE(journey.IsShown("disconnectContainer"));

  device.SetReachable(false);
  journey.Wait(2);
  // The connection is lost before the reload and stays lost through it. The new session hears of
  // no change and must find the state out by itself.
  game.Session().Reload();
  ASSERT_TRUE(game.WaitForReload());
  journey.Wait(7);
  EXPECT_EQ(hud.OpenScreens(), "no-connection-popup");
}

// Ten minutes away are covered by a view on return, while pauses of 20, 40 and 60 seconds are not.
// The end of loading is reported once for each return, covered or not.
TEST_F(HudJourney, LeavingGoesToTheBackgroundAndALongPauseIsCovered) {
  Start();
  int finishes = 0;
  const auto listening =
      game.Get<IPauseManagerModel>().OnLoadingFinished.Subscribe([&] { ++finishes; });
  hud.Escape();
  journey.Press("acceptButton");
  EXPECT_TRUE(journey.GetShell().IsPaused());
  EXPECT_EQ(hud.OpenScreens(), "");

  ComeBack(TimeSpan::FromMinutes(10));
  journey.Wait(0.5);
  game.Shot("hud-pause");
  EXPECT_TRUE(journey.IsShown("PauseManagerView"));
  journey.Wait(1);
  // Takes over the fade that the cover was using. The cover must still go away and report its end
  // once, without waiting for its own fade to finish.
  game.Session().GameSession()->FadeToBlack().FadeOut(0);  // replaces its fade
  journey.Wait(1);
  EXPECT_FALSE(journey.IsShown("PauseManagerView"));
  EXPECT_EQ(finishes, 1);

  // The short ones after it are not.
  for (int pause = 1; pause <= 3; ++pause) {
    journey.GetShell().SetPaused(true);
    ComeBack(TimeSpan::FromSeconds(20 * pause));
    // Looks twelve times over three seconds, so that a short flash of the cover or the fade is
    // caught too.
    for (int glance = 0; glance < 12; ++glance) {
      journey.Wait(0.25);
      ASSERT_FALSE(game.Session().GameSession()->FadeToBlack().IsInUse()) << pause;
      ASSERT_FALSE(journey.IsShown("PauseManagerView")) << pause;
    }
    EXPECT_EQ(finishes, 1 + pause);
  }
}

// An act starts its own fade to black while the pause cover is still up. When the cover goes, the
// screen must stay black and the act's callback must have come.
TEST_F(HudJourney, TheFlashAfterAPauseLeavesAnotherFadeAlone) {
  Start();
  journey.GetShell().SetPaused(true);
  ComeBack(TimeSpan::FromMinutes(10));
  journey.Wait(0.6);
  ASSERT_TRUE(journey.IsShown("PauseManagerView"));
  bool isBlack = false;
  game.Session().GameSession()->FadeToBlack().FadeIn([&] { isBlack = true; });  // as an act does
  journey.Wait(3);
  EXPECT_TRUE(isBlack);
  EXPECT_EQ(journey.Find("fadeImage").opacity, 1);
  EXPECT_FALSE(journey.IsShown("PauseManagerView"));
}

// A required version of 99.0.0 halts the start before there is a game session, so the alert has to
// work without one. TestGame is used without the fixture, whose Start goes on to skip acts within
// a session.
TEST(FullDisk, IsToldWithoutAGameToo) {
  TestGame game;
  game.WriteAsset("Settings/Remote/game-session-settings.json", R"({"minVersion": "99.0.0"})");
  game.WriteAsset("Settings/application.json", R"({"storePage": "https://store.test/app?id={0}"})");
  game.journey.Start();
  ASSERT_TRUE(game.WaitUntil([&] { return game.journey.IsShown("VersionValidatorView"); }));
  ASSERT_EQ(game.Session().GameSession(), nullptr);

  // On Linux a write to /dev/full fails as on a disk with no space left. The link takes the name
  // of the temporary save file, so saving meets a real write error. The call throws if that name
  // exists already or its folder does not.
  std::filesystem::create_symlink("/dev/full",
                                  game.folder.Path("data/GameSaves/ActiveSave.json.tmp"));
  game.SaveNow();
  game.journey.Wait(0.6);
  ASSERT_TRUE(game.WaitUntil([&] { return game.journey.IsShown("AlertPopup"); }, 2));
  EXPECT_EQ(game.journey.Label("AlertPopup/title"), "No room to save");
  game.journey.Press("confirmButton");
  EXPECT_FALSE(game.journey.IsShown("AlertPopup"));
}

// Raises the event that a failed save raises, this time within a session. Escape must not dismiss
// the alert. The last Escape asks about leaving, which shows that the confirmed alert has left the
// stack.
TEST_F(HudJourney, AFullDiskIsToldOnTheStackAndOnlyItsButtonClosesIt) {
  Start();
  game.Get<PersistenceFileManager>().OnDiskFull.Raise();
  journey.Wait(0.6);
  game.Shot("hud-disk-full");
  hud.Escape();
  EXPECT_EQ(hud.OpenScreens(), "generic_alert");
  EXPECT_EQ(journey.Label("AlertPopup/title"), "No room to save");
  journey.Press("confirmButton");
  hud.Escape();
  EXPECT_EQ(hud.OpenScreens(), "close_game");
}

// Two batches are handed over at once and shown one after the other. The second waits until the
// first has been tapped away, and Escape does nothing to either.
TEST_F(HudJourney, SeveralRewardsWaitForATapEach) {
  Start();
  auto& earned = game.Get<MultipleEarnedItemController>();
  int rounds = 0;
  const auto listening = earned.OnRewardsEarned.Subscribe([&] { ++rounds; });
  const GenericRewardSettings bucket = GenericRewardSettings::CreateItemRewardSettings(100001, 1);
  earned.Enable({bucket, {.energyReward = {{20}}}, bucket, bucket}, RewardType::Other);
  earned.Enable(std::vector(24, bucket), RewardType::Other);
  for (const int round : {0, 1}) {
    journey.Wait(2);
    game.Shot(fmt::format("hud-rewards-{}", round));
    const auto& tiles = journey.Find("itemIcons").Children();
    EXPECT_EQ(tiles[1]->InChildren<Image>()->Sprite(), round == 0 ? "26a1" : "Item-100001@large");
    EXPECT_EQ(tiles.size(), round == 0 ? 6 : 24);
    EXPECT_LT(tiles.back()->WorldRect().Bottom(), 1800);
    // The event belongs to the end of a batch: none has come while the first is shown, and one
    // while the second is.
    EXPECT_EQ(rounds, round);
    hud.Escape();
    EXPECT_EQ(hud.OpenScreens(), "");
    journey.Tap({540, 300});
    journey.Wait(0.5);
    // Input is still blocked half a second after the tap, while the rewards are leaving. After the
    // last batch the block has to be lifted again.
    EXPECT_TRUE(game.Engine().input.blockers.IsBlocking());
  }
  journey.Wait(2);
  EXPECT_EQ(rounds, 2);
  EXPECT_FALSE(game.Engine().input.blockers.IsBlocking());
}

// Hides the bar and brings it back, checking the four counters by name both times, so that one
// left behind or forgotten is named in the failure.
TEST_F(HudJourney, TheTopBarLeavesWithAllItsCountersAndComesBack) {
  Start();
  for (const bool isShown : {false, true}) {
    game.Get<PersistentUIController>().SetTopBarElementsActive(isShown);
    for (const char* counter : {"coins", "gems", "energy", "level"}) {
      EXPECT_EQ(journey.IsShown(counter), isShown) << counter;
    }
  }
}

// The looks button is a switch: it fades the rest of the interface out and back in, and must stay
// in its place meanwhile, or a second tap at the same point would miss it.
TEST_F(HudJourney, WhileLooksAreChosenOnlyTheirButtonStays) {
  Unlock("restoration-customization");
  Start();
  const Vec2 place = journey.Find("looks").WorldCenter();
  game.Shot("hud-looks-off");
  journey.Press("looks/body");
  journey.Wait(0.5);
  game.Shot("hud-looks-on");
  EXPECT_EQ(game.Get<PersistentUIAnimation>().GetObject().opacity, 0);
  EXPECT_EQ(journey.Find("looks").WorldCenter(), place);

  struct : BlindPainter {
    float SeenBeyond() const override { return 200; }
  } pulledWindow;
  // Replaces the painter to pretend that 200 more units are visible beyond the screen, and the
  // button must follow that edge down. The old painter has to be put back before the test ends,
  // since the replacement is a local object and the fixture's game lives longer.
  Painter* const window = std::exchange(game.Engine().stage.painter, &pulledWindow);
  journey.Frames(2);
  EXPECT_EQ(journey.Find("looks").WorldCenter(), place + Vec2(0, 200));
  game.Engine().stage.painter = window;
  journey.Frames(2);
  journey.Press("looks/body");
  journey.Wait(0.5);
  EXPECT_EQ(journey.Find("looks").WorldCenter(), place);
  board.Open();
}

// Piles up a recovery window, a level popup, an empty reward window, a gem popup and flying coins,
// and then pulls the game away beneath them, first by a reload and then by closing. The fixture's
// check for errors at the end covers the second.
TEST_F(HudJourney, AReloadOrTheEndMayComeUnderAnyScreen) {
  Unlock("restoration-customization");
  Start();
  const auto openEverything = [&] {
    journey.Press("looks/body");
    EXPECT_FALSE(Energy().Consume(100'000));
    game.Get<ILevelModel>().AddExperience(100);
    game.Get<MultipleEarnedItemController>().Enable({}, RewardType::Other);
    EXPECT_FALSE(Gems().Spend(100'000));
    EarnWithFlight(5);
    journey.Wait(0.7);
    EXPECT_TRUE(journey.IsShown("takeRewards"));
  };
  openEverything();
  game.Session().Reload();
  ASSERT_TRUE(game.WaitForReload());
  Arrive();
  // After the reload no screen is left over, the 5 coins have been kept although they were still
  // flying, and no level popup comes back to be taken.
  EXPECT_EQ(hud.OpenScreens(), "");
  EXPECT_EQ(hud.Counter("coins"), "5");
  EXPECT_EQ(hud.TakeLevels(), 0);
  openEverything();
  game.Close();
}

// Plays a long random sequence and then demands a game at rest. The seed is fixed, and mt19937
// gives the same numbers on each platform, so a failure can be repeated; adding an action or
// another draw changes all that follows. The references to the stack and the popups stay usable
// because the game is not restarted here.
TEST_F(HudJourney, AfterRandomTapsEscapesAndDestroyedScreensEverythingStillCloses) {
  Start();
  auto& stack = game.Get<ICloseableUIManager>();
  auto& popups = game.Get<IPopupManager>();
  const Vec2 buttons[] = {{962, 1802}, {90, 1829}, {166, 64},  {540, 1600}, {726, 1200},
                          {346, 1200}, {98, 1822}, {918, 690}, {706, 1170}};
  std::mt19937 random(13);
  // The count must be above zero, since the remainder by zero is undefined. The one count that can
  // be zero, the number of open screens, is checked before the call.
  const auto below = [&](int count) { return static_cast<int>(random() % count); };
  const std::function<void()> actions[] = {
      [&] {
        // Values in braces are evaluated from left to right, so x takes the first draw and y the
        // second. With two plain function arguments the order would be open.
        journey.Tap({1.0f * below(1080), 1.0f * below(1920)});
      },
      [&] { journey.Tap(buttons[below(std::size(buttons))]); },
      [&] { journey.Tap(buttons[below(std::size(buttons))]); },
      [&] { hud.Escape(); },
      [&] { hud.Escape(); },
      [&] { journey.Frames(below(12)); },
  };
  // Taken in one round of six on average. The sums of 100'000 lie far beyond what can be collected
  // here, so these payments are bound to fail and open their popups.
  const std::function<void()> surprises[] = {
      [&] { EarnWithFlight(1); },
      [&] { EXPECT_FALSE(Gems().Spend(100'000)); },
      [&] { EXPECT_FALSE(Energy().Consume(100'000)); },
      [&] { game.Get<ILevelModel>().AddExperience(below(30)); },
      [&] { journey.GetShell().SetPaused(true); },
      [&] { popups.DisplayAlert("", "", {}, "OK", 2); },
      [&] { popups.DisplayConfirmation("", "", {}, {}, "", "", 1); },
      [&] {
        if (!stack.AnyCloseableOpen()) return;
        ICloseable* screen = stack.Closeables()[below(stack.OpenCloseableCount())];
        // Destroys the popup's object without closing it first. The stack has to notice by itself,
        // or it would keep a screen that no longer exists.
        if (auto* popup = dynamic_cast<GenericPopup*>(screen)) popup->GetObject().Destroy();
      },
  };
  for (int i = 0; i < Rounds(600, 10'000); ++i) {
    below(6) == 0 ? surprises[below(std::size(surprises))]() : actions[below(std::size(actions))]();
    // Resumes at once, with no time added, so that the next tap or Escape does not go to a paused
    // game.
    if (journey.GetShell().IsPaused()) ComeBack();
  }

  // Once may not be enough: closing a screen can make room for a popup, an act or a level that was
  // waiting for its turn.
  for (int i = 0; i < 3; ++i) {
    journey.Wait(3);
    stack.CloseAll();
    StoryMoves(game).SkipActs();
    hud.TakeLevels();
  }
  // Nothing may be stuck: no screen, no trigger still holding its turn, no reason to block input,
  // and an interface that takes taps. Opening the board at the end shows that the game can be
  // played on.
  EXPECT_EQ(hud.OpenScreens(), "");
  EXPECT_TRUE(game.Get<PriorityTriggerManager>().IsIdle());
  EXPECT_THAT(game.Engine().input.blockers.Reasons(), IsEmpty());
  EXPECT_TRUE(game.Get<PersistentUIAnimation>().IsInteractable());
  EXPECT_TRUE(stack.HandleBackButton());
  board.Open();
}
