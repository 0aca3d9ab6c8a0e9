/*
 * Checks that gems, coins, energy, experience and rewards stay right when the game is closed,
 * killed, left for a day or loads its map again. The tests act on the models, let the game clock
 * run, start the game anew and compare the loaded amounts with figures worked out from what was
 * done. Models are fetched again after a new start, while a new map load keeps the references
 * taken before it.
 */
#include <gmock/gmock.h>

#include <random>

#include "app/game_session.h"
#include "app/testing/board_screen_moves.h"
#include "app/testing/test_game.h"
#include "app/testing/town_moves.h"
#include "board/board.h"
#include "board/reward_box/reward_inventory_model.h"
#include "economy/energy/energy.h"
#include "economy/level/level.h"
#include "economy/rewards/reward_manager.h"
#include "economy/super_charge/super_charge.h"
#include "economy/unlocks/feature_unlocks.h"
#include "online/firebase_auth_handler.h"
#include "platform/services/backend.h"
#include "platform/services/backend_app.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Changes to Map0 again, which makes the map load while the session goes on. The cast is not
// checked, so the session must be a GameSession.
void LoadTheMapAnew(TestGame& game) {
  static_cast<GameSession*>(game.Session().GameSession())->ChangeGameContext(MapId::Map0);
}

}  // namespace

TEST(PurseJourney, WhatWasEarnedIsStillThereTomorrow) {
  TestGame game;
  game.Start();
  EXPECT_EQ(game.Get<IWalletsProvider>().CurrentHC(), 50);
  game.Get<ILevelModel>().AddExperience(45);
  IEnergyModel& energy = game.Get<IEnergyModel>();
  EXPECT_TRUE(energy.RecoverByCurrency(energy.Refill()));
  // More than a full 100 can be consumed because the refill was added on top of what was there.
  EXPECT_TRUE(game.Get<IEnergyModel>().Consume(200));
  EXPECT_EQ(game.EventsOfAPause("player_wallet"), 1);
  game.Close();

  game.clock.Advance(TimeSpan::FromMinutes(5));
  game.Start();
  // Time counts while the game is closed. If one unit takes two minutes, as in the map loading
  // test below, five minutes bring two whole units to the 30 that were left.
  EXPECT_EQ(game.Get<IEnergyModel>().CurrentEnergy(), 32);
  EXPECT_EQ(game.Get<IEnergyModel>().RechargeCost().Value(), 15);
  game.Close();

  game.clock.Advance(TimeSpan::FromDays(1));
  game.Start();
  EXPECT_EQ(game.Get<IEnergyModel>().CurrentEnergy(), 100);
  // The refill raised the price to 15; the next day it is back at 10, and the energy has stopped
  // at its full 100.
  EXPECT_EQ(game.Get<IEnergyModel>().RechargeCost().Value(), 10);
  EXPECT_EQ(game.Get<IWalletsProvider>().CurrentHC(), 43);
  EXPECT_EQ(game.Get<ILevelModel>().Level(), 3);
  EXPECT_THAT(game.Get<RewardInventoryModel>().Items(), ElementsAre(100001));

  BoardScreenMoves board(game);
  board.Open();
  const size_t buckets = board.FreeCellsWith(100001).size();
  game.journey.Press("rewardBox");
  board.Settle();
  // The reward waited in the box and not on the board. Pressing the box moves it to a free cell,
  // and the emptied box disappears.
  EXPECT_EQ(board.FreeCellsWith(100001).size(), buckets + 1);
  EXPECT_FALSE(game.journey.IsShown("rewardBox"));
  EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(PurseJourney, QuestsThatArePaidOpenTheGameStepByStepAndForGood) {
  using enum FeatureSwitch;
  // The number of paid quests from which each feature is open.
  const std::pair<FeatureSwitch, int> questsFor[] = {{Sale, 1},
                                                     {EnergyBuy, 2},
                                                     {SoftCurrencyDrop, 3},
                                                     {DailyRewards, 5},
                                                     {BubbleItem, 7},
                                                     {RestorationCustomization, 9},
                                                     {InventoryTutorial, 8},
                                                     {CobwebUnlock, 8},
                                                     {InventoryForceUnlock, 9},
                                                     {ConvenientOrders, 9},
                                                     {PriceReduce, 12}};
  TestGame game;
  const auto expectOpenAfter = [&](int quests) {
    SCOPED_TRACE(fmt::format("after {} quests", quests));
    for (const auto& [feature, needed] : questsFor) {
      // Checks both sides: after 8 quests a feature that needs 8 must be open and one that needs 9
      // still shut.
      EXPECT_EQ(game.Get<IFeatureUnlockModel>().IsEnabled(feature), quests >= needed);
    }
    // Each comparison adds 0 or 1, and the cost doubles per step: 2 after 10 quests, 4 after 20, 8
    // after 28.
    const int greaseLevels = (quests >= 10) + (quests >= 20) + (quests >= 28);
    EXPECT_EQ(game.Get<ISuperChargeModel>().CurrentMaxEnergyCost(), 1 << greaseLevels);
  };

  // With 7 for both ends a single quest is paid; with 1 and 30 the whole range is.
  const int first = Rounds(7, 1);
  const int last = Rounds(7, 30);
  TownMoves town(game);
  town.StartAfter(first - 1);
  town.EarnCoins(110'000);
  for (int quest = first; quest <= last; ++quest) {
    // Tested before each payment, so a feature that opens one quest too early is caught; the call
    // after the loop covers the last one.
    expectOpenAfter(quest - 1);
    town.PayQuest();
  }
  expectOpenAfter(last);

  game.Close();
  // The bar for bubbles is raised far above the quests done, yet what was once opened must stay
  // open after the restart.
  game.WriteAsset("Settings/Remote/bubble-item-unlock-settings.json", R"({"value": 99})");
  game.Start();
  expectOpenAfter(last);
  EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(PurseJourney, ALevelOnAnEventBoardPaysTheMainOneAndOffersNoPageThatIsMissingThere) {
  for (const int boardId : {0, 20}) {
    TestGame game;
    BoardScreenMoves board(game);
    board.StartOnAnEmptyBoard();
    board.AddEventBoard(20, {7, 7});
    game.Get<IBoardChangeModel>().TryChangeBoard(boardId);
    game.Get<ILevelModel>().AddExperience(15);
    game.journey.Wait(4);
    // The button to the item's page belongs to the main board, while the reward goes to box 0 from
    // either board.
    EXPECT_EQ(game.journey.IsShown("LevelUpFeedbackView/itemInfo"), boardId == 0);
    EXPECT_EQ(game.Get<IRewardManagerModel>().GetRewardInventoryCount(0), 1);
    EXPECT_THAT(game.Errors(), IsEmpty());
  }
}

TEST(PurseJourney, EnergyRechargesWhileAnotherMapLoads) {
  TestGame game;
  game.Start();
  IEnergyModel& energy = game.Get<IEnergyModel>();
  EXPECT_TRUE(energy.Consume(10));
  LoadTheMapAnew(game);
  game.clock.Advance(TimeSpan::FromMinutes(2));
  EXPECT_FALSE(energy.IsEnergyBuyEnabled());
  EXPECT_EQ(game.EventsOfAPause("player_wallet"), 1);
  // 100 less 10 is 90, and the two minutes that pass during the load add one. The reference from
  // before the load is used on purpose.
  ASSERT_TRUE(game.WaitUntil([&] { return game.IsPlaying() && energy.CurrentEnergy() == 91; }, 10));
  game.Get<ILevelModel>().AddExperience(15);
  EXPECT_EQ(game.Get<RewardInventoryModel>().Count(), 1);
}

// The books must balance in every save that a kill can leave. A level here costs 10 experience and
// pays 1 gem, a Bolt and 15 energy; a refill always costs 10 gems; a task pays 7 coins and 7 gems.
TEST(PurseJourney, KilledAtAnyMomentNothingIsLostOrPaidTwice) {
  std::string levels;
  // Enough levels for many rounds; the first entry goes without a leading comma so that the joined
  // text stays valid JSON.
  for (int level = 2; level < 600; ++level) {
    levels += fmt::format(R"({}{{"level": {}, "xpObjective": 10, "rewards": [{}]}})",
                          level == 2 ? "" : ",", level,
                          R"({"currencyReward": {"currencyType": 1, "currencyAmount": 1}},
                             {"itemReward": {"itemId": 101000, "amount": 1}},
                             {"energyReward": {"amount": 15}})");
  }
  TestGame game;
  game.WriteAsset("Settings/Remote/level-progression-settings.json",
                  "{\"levels\": [" + levels + "]}");
  game.WriteAsset("Settings/Remote/energy-settings.json",
                  R"({"startingEnergy": 100, "maxEnergy": 100, "maxRechargeTimer": 120,
                      "recoveryHCCost": 10, "recoveryHCAmount": 100, "costMultiplier": 1,
                      "adQuantitySettings": {"default": {}}})");
  const std::vector<GenericRewardSettings> task = {{.currencyReward = {{CurrencyType::Soft, 7}}},
                                                   {.currencyReward = {{CurrencyType::Hard, 7}}},
                                                   {.experienceReward = {{6}}}};
  std::mt19937 chance(10);
  int tasks = 0;
  for (int kill = 0; kill < Rounds(8, 200); ++kill) {
    game.Start();
    IWalletsProvider& wallets = game.Get<IWalletsProvider>();
    IEnergyModel& energy = game.Get<IEnergyModel>();
    const ILevelModel& level = game.Get<ILevelModel>();
    // Coins are not spent here, so the loaded balance tells how many tasks survived: 21 coins are
    // 3 tasks.
    tasks = wallets.GetActiveSoftCurrencyWallet().Current() / 7;
    const int risen = level.Level() - 1;
    // Refills are what is missing from the gems. After 3 tasks, 18 experience makes one level, so
    // 50 + 21 + 1 = 72 were earned; if 62 are left, one refill was bought, and energy must be 100
    // + 15 + 100 = 215.
    const int refills = (50 + 7 * tasks + risen - wallets.CurrentHC()) / 10;
    // Ten per level gained plus the rest must equal six per task: 10 + 8 is 6 times 3. A task
    // saved without its experience would break this.
    ASSERT_EQ(10 * risen + level.Experience(), 6 * tasks);
    ASSERT_EQ(wallets.GetHardCurrencyWallet().TotalEarned(), 50 + 7 * tasks + risen);
    ASSERT_EQ(energy.CurrentEnergy(), 100 + 15 * risen + 100 * refills);
    ASSERT_EQ(game.Get<RewardInventoryModel>().Count(), risen);

    for (int steps = 2 + chance() % 8; steps > 0; --steps) {
      if (chance() % 3 == 0 && energy.RechargeCost().CanSpend()) {
        (void)energy.RecoverByCurrency(energy.Refill());
      }
      game.Get<IRewardManagerModel>().GrantRewards(task, true, RewardType::Other,
                                                   RewardSource::Quests);
      // Zero to two frames pass between the steps, so the kill meets the game's own saving at
      // different stages.
      game.journey.Frames(chance() % 3);
    }
    game.Kill();
  }
  // If no task ever survived, the sums above would hold trivially with zeros.
  EXPECT_GT(tasks, 0);
}

TEST(PurseJourney, AGiftIsPaidOnceThoughItsDocumentCannotBeDeleted) {
  TestGame game;
  // Looked up at each call, so that it can also be used after the second start.
  const auto backend = [&]() -> BackendApp& { return game.Get<IBackend>().DefaultApp(); };
  game.Start();
  // The document is named after the id, so the id has to be known before the gift can be written.
  ASSERT_TRUE(game.WaitUntil([&] { return !game.Get<IFirebaseAuth>().FirebaseId().empty(); }));
  const std::string file =
      "documents/remoteReward/" + game.Get<IFirebaseAuth>().FirebaseId() + ".json";
  backend().Write(file,
                  R"({"rewards": "{\"values\": [{\"id\": 1, \"rewards\": [)"
                  R"({\"currencyReward\": {\"currencyType\": 1, \"currencyAmount\": 7}}]}]}"})");
  game.journey.WaitForWorkers();

  IWalletsProvider& wallets = game.Get<IWalletsProvider>();
  BackendApp& app = backend();
  // The backend goes offline at the moment the gems change, so the gift is paid but its document
  // cannot be deleted.
  Subscription cut =
      wallets.GetHardCurrencyWallet().OnChange.Subscribe([&](int) { app.isOffline = true; });
  LoadTheMapAnew(game);
  ASSERT_TRUE(game.WaitUntil([&] { return game.IsPlaying() && !game.Errors().empty(); }));
  EXPECT_EQ(wallets.CurrentHC(), 57);
  // The document is still there, so the next start finds a gift that was already paid.
  EXPECT_TRUE(app.Read(file));
  cut = {};
  game.Kill();

  game.Start();
  // Now the deletion succeeds. The balance must still be 57, the 50 at the start and one gift of
  // 7.
  ASSERT_TRUE(game.WaitUntil([&] { return !backend().Read(file); }));
  EXPECT_EQ(game.Get<IWalletsProvider>().CurrentHC(), 57);
}
