/*
 * Leaves the player idle and checks which hint the game then gives, where its hand points, and
 * when it has to keep quiet. The usual path is to set up the board or a popup, let AfterAWhile
 * wait out the delay, and compare the hint it returns with the place of the hand on the screen.
 * Touches in between matter, because they hide the hand and start the waiting over. Some tests
 * write their own helper settings, and do so before the game starts.
 */
#include <gmock/gmock.h>

#include "app/testing/board_screen_moves.h"
#include "app/testing/hud_moves.h"
#include "app/testing/test_game.h"
#include "app/testing/town_moves.h"
#include "board/reward_box/reward_inventory_model.h"
#include "board/testing/board_item_ids.h"
#include "board_screen/cells/board_entry_view.h"
#include "economy/energy/energy.h"
#include "economy/level/level.h"
#include "economy/wallets/wallets.h"
#include "hints/helper_indicator_manager.h"
#include "hud/view/feedback/multiple_earned_item.h"
#include "items/chests/chest_model.h"
#include "orders/view/order_manager_view.h"
#include "progress/act_state.h"
#include "quests/view/buttons/open_quests_button.h"

namespace {

using HintType = HelperIndicatorType;

class HintsJourney : public testing::Test {
 protected:
  ~HintsJourney() override { EXPECT_THAT(game.Errors(), testing::IsEmpty()); }

  // Empties the whole board, so that only what a test puts down can give rise to a hint about an
  // item.
  void StartOnEmptyBoard() {
    game.Start();
    board.Open();
    for (const BoardEntryModel& entry : game.Get<BoardGrid>()) board.Clear(entry.Position());
  }
  std::optional<HintType> Shown() { return game.Get<HelperIndicatorManager>().Shown(); }
  // The wait is a little longer than the delay of 8 that some tests below write into the settings.
  // The result is empty when no hint is shown.
  std::optional<HintType> AfterAWhile(const std::string& picture) {
    game.journey.Wait(8.6);
    game.Shot("hint-" + picture);
    return Shown();
  }
  bool IsHandShown() { return game.journey.IsShown("indicatorHandContainer/pointer"); }
  // Looks for the pointer only if it is shown, and accepts a distance of less than 2 pixels.
  bool IsHandAt(Vec2 pixel) {
    return IsHandShown() &&
           Length(game.journey.Find("indicatorHandContainer/pointer").WorldCenter() - pixel) < 2;
  }
  bool IsHandOver(const char* id) { return IsHandAt(game.journey.Find(id).WorldCenter()); }
  // Keeps looking for a while, because a hand that travels between two places may be anywhere at a
  // single glance.
  bool SeesHandAt(Vec2 pixel) {
    return game.journey.WaitUntil([&] { return IsHandAt(pixel); }, 4);
  }

  TestGame game;
  BoardScreenMoves board{game};
};

}  // namespace

TEST_F(HintsJourney, LeadAnIdlePlayerToTheBoardAndThroughAMerge) {
  game.Start();
  EXPECT_EQ(AfterAWhile("open-board"), HintType::OpenBoard);
  EXPECT_TRUE(IsHandOver("openBoard"));

  board.Open();
  for (const BoardEntryModel& entry : game.Get<BoardGrid>()) board.Clear(entry.Position());
  board.Put({5, 1}, BoardItemIds::kBucket);
  board.Put({5, 4}, BoardItemIds::kBucket);
  // A tap on an empty cell starts the idle time anew. Nothing may show after 7.8 seconds, and 0.8
  // more make up the 8.6 at which the hint must be there.
  board.Tap({0, 0});
  game.journey.Wait(7.8);
  EXPECT_FALSE(Shown() || IsHandShown());
  game.journey.Wait(0.8);
  EXPECT_EQ(Shown(), HintType::Merge);
  EXPECT_TRUE(SeesHandAt(board.PixelOf({5, 1})));
  game.Film("hint-merge", 8, 12);
  EXPECT_TRUE(SeesHandAt(board.PixelOf({5, 4})));

  // The hand has to vanish as soon as the item is dragged, and must not be back two seconds after
  // the merge.
  board.Lift({5, 1});
  board.MoveTo(Vec2Int{5, 2});
  EXPECT_FALSE(IsHandShown()) << "it keeps out of the way";
  board.MoveTo(Vec2Int{5, 4});
  board.Release();
  game.journey.Wait(2);
  EXPECT_FALSE(IsHandShown());
}

TEST_F(HintsJourney, ShowTheFirstOfTheListThatApplies) {
  StartOnEmptyBoard();
  EXPECT_EQ(AfterAWhile("none"), std::nullopt);

  // Nothing is taken away from here on, so each new thing has to outrank those already there: the
  // piggy bank the toolbox, the reward box both, and the finished quest all three.
  board.Put({4, 3}, BoardItemIds::kToolbox);
  EXPECT_EQ(AfterAWhile("toolbox"), HintType::PermanentSourceTap);
  EXPECT_EQ(game.journey.Find("board/finger").Parent()->WorldCenter(), board.PixelOf({4, 3}));

  board.Put({2, 2}, 901003);
  EXPECT_EQ(AfterAWhile("piggy-bank"), HintType::Collectibles);
  EXPECT_TRUE(IsHandAt(board.PixelOf({2, 2})));
  EXPECT_FALSE(game.journey.IsShown("board/finger"));

  game.Get<RewardInventoryModel>().Add(BoardItemIds::kBolt, true, RewardSource::Quests);
  board.Tap({0, 0});
  EXPECT_FALSE(IsHandShown());
  EXPECT_EQ(AfterAWhile("reward-box"), HintType::RewardItem);
  EXPECT_TRUE(IsHandOver("rewardBox"));

  game.Get<IWalletsProvider>().GetActiveSoftCurrencyWallet().EarnSilent(20, {});
  board.Tap({0, 0});
  EXPECT_EQ(AfterAWhile("quest"), HintType::QuestCompleted);
  EXPECT_TRUE(IsHandAt(game.Get<OrderManagerView>().QuestsButton().GetObject().WorldCenter()));
}

TEST_F(HintsJourney, FollowLuggageFromItsCellToItsButtonToItsLastItem) {
  StartOnEmptyBoard();
  board.Put({1, 1}, BoardItemIds::kHandbag);
  // Refers to a part of the item itself, so the briefcase has to stay on the board until its timer
  // is skipped below.
  ChestModel& briefcase = *board.Put({3, 3}, BoardItemIds::kHandbag + 1).Part<ChestModel>();
  EXPECT_EQ(AfterAWhile("luggage"), HintType::LockedChest);
  EXPECT_TRUE(IsHandAt(board.PixelOf({3, 3})));

  board.Tap({3, 3});
  game.journey.Wait(1);
  game.Shot("hint-luggage-button");
  EXPECT_TRUE(IsHandOver("itemInfo/primary"));

  game.journey.Press("itemInfo/primary");
  // No hint is given while the briefcase is opening, although the handbag still lies on the board.
  EXPECT_EQ(AfterAWhile("luggage-opening"), std::nullopt);
  briefcase.SkipOpenTimer();
  // Leaves the opened briefcase as the only thing that a hint could be about.
  board.Clear({1, 1});
  EXPECT_EQ(AfterAWhile("luggage-open"), HintType::TemporarySourceTap);
}

TEST_F(HintsJourney, ShowAWayOffAFullBoardAndTheBounceToWhoKnowsTheHand) {
  game.WriteAsset("Settings/Remote/inventory-force-unlock-settings.json", "{}");
  game.WriteAsset("Settings/Remote/helper-unlock-settings.json", R"({
      "delayToStartHelpers": 8, "handMerge": {"disable": 0}, "boardButton": {"disable": 0},
      "emergencyCollect": {"disable": 9, "itemsToCollect": [903, 901]},
      "inventoryStore": {"disable": 9, "itemsToStore": [101006]}})");
  StartOnEmptyBoard();
  // With every cell taken, the later Puts exchange one item for another and the board stays full,
  // as the hints tested here require.
  for (const auto& entry : game.Get<BoardGrid>())
    board.Put(entry.Position(), BoardItemIds::kToolSet);
  board.Put({2, 2}, 101006);
  EXPECT_EQ(AfterAWhile("storage"), HintType::InventoryStorage);
  EXPECT_TRUE(SeesHandAt(board.PixelOf({2, 2})));
  EXPECT_TRUE(SeesHandAt(game.journey.Find("storageSlot").WorldCenter()));

  board.Put({5, 5}, 901002);
  board.Put({6, 6}, BoardItemIds::kSparkle);
  // Of the two new items the hand must choose the one at {6, 6}, and the emergency comes before
  // the storage hint.
  EXPECT_EQ(AfterAWhile("emergency"), HintType::EmergencyCollection);
  EXPECT_TRUE(IsHandAt(board.PixelOf({6, 6})));

  board.Put({6, 3}, BoardItemIds::kSparkle);
  // The resting place is read before the item starts to move. A shift of more than 10 pixels to
  // the right counts as the bounce, which has to come without the hand.
  const Vec2 rest = board.ViewAt({6, 3}).ItemContainer().WorldCenter();
  EXPECT_TRUE(game.journey.WaitUntil(
      [&] {
        return board.ViewAt({6, 3}).ItemContainer().WorldCenter().x > rest.x + 10;
      },
      5));
  game.Shot("hint-bounce");
  EXPECT_FALSE(IsHandShown());
}

TEST_F(HintsJourney, PointAtNewElbowGreaseUntilItIsTried) {
  game.WriteAsset("Settings/Remote/super-charge-settings.json", R"({"statesSettings": [
      {"levelId": 1, "energyConsumed": 2, "levelsAddedToDrop": 1, "featureUnlockSettings": {}}]})");
  game.WriteAsset("Settings/Remote/helper-unlock-settings.json",
                  R"({"delayToStartHelpers": 8, "boardButton": {"disable": 0}})");
  game.Start();
  board.Open();
  // The popup that is confirmed below is still open, and no hint may show behind it.
  EXPECT_EQ(AfterAWhile("behind-a-popup"), std::nullopt);

  game.journey.Press("elbowGreasePopup/confirmButton");
  EXPECT_EQ(AfterAWhile("elbow-grease"), HintType::SuperCharge);
  EXPECT_TRUE(IsHandOver("specialButtons/elbowGrease"));

  game.journey.Press("specialButtons/elbowGrease/body");
  EXPECT_EQ(AfterAWhile("elbow-grease-tried"), HintType::Merge);
}

TEST_F(HintsJourney, NoHandPointsThroughTheCelebrationOfALevel) {
  game.Start();
  // Makes sure that a hint was up beforehand, so that its absence below can be put down to the
  // celebration.
  ASSERT_EQ(AfterAWhile("before-level"), HintType::OpenBoard);
  game.Get<ILevelModel>().AddExperience(20);
  game.journey.Wait(2);
  EXPECT_FALSE(IsHandShown());
  EXPECT_EQ(HudMoves(game).TakeLevels(), 1);
  EXPECT_EQ(AfterAWhile("after-level"), HintType::OpenBoard);
}

TEST_F(HintsJourney, PointAtNothingBehindTheCardOfAReward) {
  game.Start();
  EXPECT_EQ(AfterAWhile("before-reward-card"), HintType::OpenBoard);
  game.Get<MultipleEarnedItemController>().Enable(
      {GenericRewardSettings::CreateItemRewardSettings(BoardItemIds::kBolt, 1)}, RewardType::Event);
  game.journey.Wait(1);
  EXPECT_FALSE(Shown() || IsHandShown());
  EXPECT_EQ(AfterAWhile("reward-card"), std::nullopt);
  game.journey.Press("MultipleEarnedItemView/overlay");
  game.journey.Wait(1);
  EXPECT_EQ(AfterAWhile("after-reward-card"), HintType::OpenBoard);
}

TEST_F(HintsJourney, PointAtNoBarThatIsHiddenForTheChoiceOfLooks) {
  TownMoves(game).StartAfter(9);
  game.journey.Press("looks");
  EXPECT_EQ(AfterAWhile("looks"), std::nullopt);
  // The second press leaves the choice again, and the hint about the board must return.
  game.journey.Press("looks");
  EXPECT_EQ(AfterAWhile("after-looks"), HintType::OpenBoard);
}

TEST_F(HintsJourney, PointAtEnergyOnlyWhenThereIsNone) {
  constexpr int kBestEnergy = 902004, kPiggyBank = 901003;
  StartOnEmptyBoard();
  board.Put({2, 2}, kBestEnergy);
  EXPECT_EQ(AfterAWhile("energy-not-needed"), std::nullopt);

  // Succeeds only if 100 energy was there to spend. With that gone, the item at {2, 2} must be
  // preferred to the piggy bank, which got the hand when it was put down in an earlier test.
  EXPECT_TRUE(game.Get<IEnergyModel>().Consume(100));
  board.Put({3, 3}, kPiggyBank);
  game.journey.Wait(0.6);
  EXPECT_TRUE(IsHandAt(board.PixelOf({2, 2})));
}

TEST_F(HintsJourney, KeepQuietWhileTheStoryPlays) {
  game.WriteAsset("Settings/Remote/helper-unlock-settings.json", "{}");  // due at every moment
  TownMoves town(game);
  StoryMoves story(game);
  town.StartAfter(0);
  town.EarnCoins(20);
  ASSERT_TRUE(game.journey.WaitUntil([&] { return IsHandShown(); }, 1));

  const IActState& acts = game.Get<IActState>();
  // Taps only while the story is idle, and gives up after 100 rounds. The check below starts as
  // soon as an act is playing.
  for (int taps = 0; !acts.IsActPlaying(); ++taps) {
    ASSERT_LT(taps, 100);
    if (!story.IsBusy()) town.TapOnward();
    game.journey.Wait(0.2);
  }
  // This wait is meant to run out: for three seconds no hint may appear, although the empty
  // settings make one due at once.
  EXPECT_FALSE(game.journey.WaitUntil([&] { return Shown() || IsHandShown(); }, 3));
  town.Settle();
  EXPECT_TRUE(game.journey.WaitUntil([&] { return Shown() == HintType::OpenBoard; }, 1));
}
