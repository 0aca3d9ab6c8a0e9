/*
 * Exercises the reward box on a test board, from granting a reward to finding it on a cell. Many
 * cases fill the queues through the reward manager, tap until the box refuses, and compare the ids
 * in the order they came out. Others listen to events, switch boards or change the catalog midway.
 */
#include <gmock/gmock.h>

#include "board/discovery/item_discovery_tracker.h"
#include "board/reward_box/pending_rewards.h"
#include "board/reward_box/reward_inventory_model.h"
#include "board/reward_box/reward_inventory_settings.h"
#include "board/testing/test_board.h"
#include "ui/toast_notification_type.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Pair;

namespace {

class RewardBox : public testing::Test {
 protected:
  static constexpr int kBolt = 101000;
  static constexpr int kWrench = 101002;
  static constexpr int kCandle = 102001;
  static constexpr int kEventBoard = 5;

  RewardBox() {
    board.AddEventBoard(kEventBoard, {3, 3});
    board.Start();
  }

  void Grant(int itemId, int amount, RewardSource source, std::optional<int> boardId = {}) {
    rewards.GrantReward(GenericRewardSettings::CreateItemRewardSettings(itemId, amount), false,
                        RewardType::Other, source, boardId);
  }
  // Ends at the first false, which an empty box, a full board or an unknown item gives alike.
  // Packs come out without OnItemRemoved, so they never show up in the list.
  std::vector<int> TapUntilRefused() {
    std::vector<int> placed;
    const Subscription placing = box.OnItemRemoved.Subscribe(
        [&](const EntryRef& cell) { placed.push_back(cell->Item()->Id()); });
    while (box.Remove()) board.Frames();
    return placed;
  }
  void Show(int boardId) { board.Get<IBoardChangeModel>().TryChangeBoard(boardId); }

  TestBoard board;
  RewardInventoryModel& box = board.Get<RewardInventoryModel>();
  RewardManagerModel rewards{board.purse.wallets, board.purse.level, board.purse.energy, box,
                             board.purse.analytics};
};

}  // namespace

// The settings order the sources, and within one the oldest goes first: the candle was granted
// before the wrench, though two bolts came between them.
TEST_F(RewardBox, HandsOutBySourceThenByAgeAlsoAfterARestart) {
  Grant(kCandle, 1, RewardSource::Quests);
  Grant(kBolt, 2, RewardSource::Shop);
  Grant(kWrench, 1, RewardSource::Quests);
  Grant(103002, 1, RewardSource::DeliverableSources);
  TestBoard again(board.Close());
  again.Start();
  EXPECT_EQ(again.Get<RewardInventoryModel>().Items(), box.Items());

  EXPECT_THAT(TapUntilRefused(), ElementsAre(103002, kCandle, kWrench, kBolt, kBolt));
  EXPECT_EQ(board.Count(kBolt), 2);
  EXPECT_FALSE(box.HasItems());
}

// Only the full board earns a toast; the locked box refuses silently. ForceRemove passes the lock
// and uses the one cell that was cleared.
TEST_F(RewardBox, KeepsItsItemOnAFullBoardOrWhileItIsLocked) {
  std::vector<ToastNotificationType> toasts;
  const Subscription refused =
      box.OnInvalidInputTriggered.Subscribe([&](auto why) { toasts.push_back(why); });
  board.Fill(kBolt);
  Grant(kWrench, 1, RewardSource::Quests);
  EXPECT_FALSE(box.Remove());
  board.Clear({8, 6});
  box.SetInteractable(false);
  EXPECT_FALSE(box.Remove());
  EXPECT_THAT(toasts, ElementsAre(ToastNotificationType::FullBoard));
  EXPECT_TRUE(box.ForceRemove());
  EXPECT_EQ(board.IdAt({8, 6}), kWrench);
}

// The override serves the first item; the second finds that cell taken and goes elsewhere, so both
// are on the board at the end.
TEST_F(RewardBox, UsesTheCellOfALessonButNeverCoversAnItem) {
  Grant(kWrench, 1, RewardSource::Tutorial);
  Grant(kBolt, 1, RewardSource::Tutorial);
  box.SetNextSpawnPositionOverride(Vec2Int{4, 4});
  TapUntilRefused();
  EXPECT_EQ(board.IdAt({4, 4}), kWrench);
  EXPECT_EQ(board.Count(kBolt), 1);
}

// Asking for a count must not create data for a board that has none. A grant without a board id
// goes to the main board, so the bolt turns up only after the switch back.
TEST_F(RewardBox, KeepsWhatBelongsToAnotherBoardThere) {
  EXPECT_EQ(rewards.GetRewardInventoryCount(kEventBoard), 0);
  EXPECT_FALSE(board.save.indexedBoardContextDatas.Contains(kEventBoard));
  Grant(kWrench, 3, RewardSource::LiveOps, kEventBoard);
  EXPECT_EQ(box.Count(), 0);
  EXPECT_EQ(rewards.GetRewardInventoryCount(kEventBoard), 3);

  Show(kEventBoard);
  Grant(kBolt, 1, RewardSource::LevelUp);
  EXPECT_THAT(TapUntilRefused(), ElementsAre(kWrench, kWrench, kWrench));
  Show(0);
  EXPECT_THAT(TapUntilRefused(), ElementsAre(kBolt));
}

// The listener switches boards while the wrench is being laid. Remove still reports success, since
// the item has left the box.
TEST_F(RewardBox, SurvivesAnEventThatEndsWithTheItemBeingTakenOut) {
  Show(kEventBoard);
  Grant(kWrench, 1, RewardSource::LiveOps, kEventBoard);
  const Subscription ending =
      board.Get<IItemDiscoveryTracker>().OnItemUnlocked.Subscribe([&](int) { Show(0); });
  EXPECT_TRUE(box.Remove());
  EXPECT_EQ(board.Count(kWrench), 0);
  EXPECT_THAT(board.errors, IsEmpty());
}

// Both listeners must find the item already queued. Shop items are not shown at once, DailyRewards
// ones are.
TEST_F(RewardBox, HoldsAnItemBeforeItTellsOfIt) {
  std::vector<std::pair<int, bool>> told;  // how many wait, and whether it shows at once
  Subscriptions events;
  events +=
      board.Get<BoardActions>().OnHoldingsChanged.Subscribe([&] { EXPECT_TRUE(box.HasItems()); });
  events += box.OnItemAdded.Subscribe(
      [&](int, bool isInstant) { told.emplace_back(box.Count(), isInstant); });
  Grant(kBolt, 1, RewardSource::Shop);
  Grant(kBolt, 1, RewardSource::DailyRewards);
  EXPECT_THAT(told, ElementsAre(Pair(1, false), Pair(2, true)));
}

// Add skips the catalog check that QueueItem makes, so id 8 gets in. The tap that meets it fails
// but takes it out, and the next one reaches the bolt.
TEST_F(RewardBox, AnUnknownItemCostsOnlyItself) {
  using Reward = GenericRewardSettings;
  rewards.GrantRewards(
      {Reward::CreateItemRewardSettings(7, 1), Reward::CreateItemRewardSettings(kBolt, 1)}, false,
      RewardType::Level, RewardSource::LevelUp);
  EXPECT_THAT(board.errors, ElementsAre("Tried to reward an item with id 7 that doesn't exist. "));

  box.Add(8, false, RewardSource::Tutorial);  // as from a save of another version
  EXPECT_FALSE(box.Remove());
  EXPECT_THAT(TapUntilRefused(), ElementsAre(kBolt));
}

// One item is turned away when granted, the other when taken out; both must come back once the
// catalog knows the id and the main board is entered again.
TEST_F(RewardBox, GivesLaterWhatWasWithdrawnWhenHeWonOrTookIt) {
  constexpr int kWithdrawn = 999000;
  Grant(kWithdrawn, 1, RewardSource::LiveOps);
  EXPECT_FALSE(box.HasItems());
  box.Add(kWithdrawn, false, RewardSource::Shop);
  EXPECT_FALSE(box.Remove());
  EXPECT_FALSE(box.HasItems());

  BoardItemSettings again = *board.purse.catalog.provider.Get(kBolt);
  again.id = kWithdrawn;
  board.purse.catalog.provider.SubscribeItemSettings(1, {again});
  Show(kEventBoard);
  Show(0);
  EXPECT_THAT(TapUntilRefused(), ElementsAre(kWithdrawn, kWithdrawn));
}

TEST_F(RewardBox, NeverHandsOutASourceThatItsSettingsForget) {
  board.Settings<RewardInventorySettings>().Set({{RewardSource::Shop}});
  Grant(kBolt, 1, RewardSource::Orders);
  EXPECT_THAT(TapUntilRefused(), IsEmpty());
  EXPECT_THAT(board.errors, ElementsAre(HasSubstr("no matching RewardSource")));
}

// Without a listener for packs the box counts as empty, although the pack still waits in its
// queue.
TEST_F(RewardBox, KeepsPacksUntilAnAlbumOpensThem) {
  box.QueueCardPack(3);
  Grant(kBolt, 1, RewardSource::Shop);
  EXPECT_THAT(TapUntilRefused(), ElementsAre(kBolt));
  EXPECT_FALSE(box.HasItems());
  const Subscription album = box.OnPackCollected.Subscribe([](int) {});
  EXPECT_EQ(box.TryPeek(), (WaitingReward{3, RewardSource::CardPacks}));
}

TEST_F(RewardBox, OpensPacksWithoutACell) {
  int opened = 0;
  const Subscription packs = box.OnPackCollected.Subscribe([&](int packId) { opened = packId; });
  board.Fill(kBolt);
  box.QueueCardPack(3);
  EXPECT_EQ(box.Count(), 1);
  EXPECT_FALSE(box.ContainsItem(3));
  EXPECT_TRUE(box.Remove());
  EXPECT_EQ(opened, 3);
}

// Category 101 takes in bolt and wrench but not the candle. Bolts are listed first because ids
// follow the catalog, not the order of granting. Quests is then empty, so deleting it reports
// false.
TEST_F(RewardBox, SaysWhatItHasDeleted) {
  Grant(kWrench, 1, RewardSource::Shop);
  Grant(kBolt, 2, RewardSource::Shop);
  Grant(kCandle, 1, RewardSource::Shop);
  Grant(kBolt, 1, RewardSource::Quests);
  EXPECT_THAT(box.DeleteCategoryItem(101),
              ElementsAre(Pair(RewardSource::Shop, ElementsAre(kBolt, kBolt, kWrench)),
                          Pair(RewardSource::Quests, ElementsAre(kBolt))));
  EXPECT_THAT(box.Items(), ElementsAre(kCandle));
  EXPECT_FALSE(box.DeleteSource(RewardSource::Quests));
  EXPECT_TRUE(box.DeleteSource(RewardSource::Shop));
}

// The event board changes nothing; the main board takes the two bolts and leaves 999000, which
// follows as soon as the catalog update brings it, without another visit.
TEST_F(RewardBox, GetsWhatASaveOwesOnceTheMainBoardKnowsIt) {
  std::vector<int>& owed = board.save.pendingRewardsData->itemIds;
  board.Get<PendingRewards>().Initialize();
  owed = {kBolt, 999000, kBolt};
  Show(kEventBoard);
  EXPECT_EQ(owed.size(), 3u);
  Show(0);
  EXPECT_THAT(owed, ElementsAre(999000));

  BoardItemSettings late = *board.purse.catalog.provider.Get(kBolt);
  late.id = 999000;
  board.purse.catalog.provider.SubscribeItemSettings(1, {late});
  EXPECT_THAT(owed, IsEmpty());
  EXPECT_THAT(box.Items(), ElementsAre(kBolt, kBolt, 999000));
}
