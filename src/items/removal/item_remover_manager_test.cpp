/*
 * Checks the remover on a test board with a real storage and an event board beside the main one.
 * One test follows an order that fails and one that succeeds, with the events in their order. The
 * other removes a family from both boards, once with each of them loaded, and looks at cells,
 * bags, storage and reward box.
 */
#include "items/removal/item_remover_manager.h"

#include <gmock/gmock.h>

#include "board/reward_box/reward_inventory_model.h"
#include "board/testing/board_item_ids.h"
#include "board/testing/test_board.h"
#include "items/storage/storage_inventory_data.h"
#include "items/storage/storage_inventory_model.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {
using namespace BoardItemIds;

struct ItemRemoval : testing::Test {
  // The storage works on the save's own data, made new if there is none. All models and the event
  // board are added before Start.
  ItemRemoval() {
    board.AddBuiltInSettings<InventoryEntryPurchaseCatalogSettings>(
        "inventory-entry-purchase-catalog-settings");
    board.AddBuiltInSettings<SortingInventorySettings>("sorting-inventory-settings");
    board.map.AddExisting<ICurrencySpentAnalytics>(board.purse.spending);
    board.map.Add<OpenStorageInventoryModel>();
    board.map.Add<StorageInventoryModel>().As<IStorageInventoryModel>().WithExisting(
        board.save.storageInventoryData.OrNew());
    board.map.Add<ItemRemoverManager>();
    board.AddEventBoard(20, {2, 2});
    board.Start();
  }

  IItemRemoverManager& Remover() { return board.Get<ItemRemoverManager>(); }
  IStorageInventoryModel& Storage() { return board.Get<IStorageInventoryModel>(); }
  std::vector<int> StoredIds() {
    std::vector<int> ids;
    for (const PersistentBoardItemData& item : Storage().Items()) ids.push_back(item.id);
    return ids;
  }
  // The bag itself is kPaperBags, so only its content can belong to the family that is removed.
  static PersistentBoardItemData BagOf(int itemId) {
    PersistentBoardItemData bag = PersistentBoardItemData::New(kPaperBags);
    bag.backpackItemData = BackpackItemData{{PersistentBoardItemData::New(itemId)}};
    return bag;
  }

  TestBoard board;
};
}  // namespace

TEST_F(ItemRemoval, AnOrderTakesAllItsItemsOrNone) {
  const ItemUniqueId onBoard = board.Put({0, 0}, kBolt).UniqueId();
  // Under a cobweb the bolt is not free, so an order must not count it.
  board.Put({0, 1}, kBolt, kCobweb);
  board.Put({0, 2}, kCandle);
  for (const int id : {kBolt, kCandle}) Storage().AddItem(PersistentBoardItemData::New(id));
  std::string heard;
  Subscriptions flights;
  flights += Remover().OnBoardEntryRemoved.Subscribe([&](auto&, int) { heard += "cell "; });
  flights += Remover().OnStorageEntryRemoved.Subscribe([&](int) { heard += "slot "; });
  flights +=
      board.Get<IBoardChangeNotifierModel>().OnBoardUpdated.Subscribe([&] { heard += "told"; });

  // Candle and first bolt find cells, the second bolt finds the stored one, and the third makes 2
  // wanted against 1 stored, so all is refused.
  EXPECT_FALSE(Remover().RemoveOrderItems({kCandle, kBolt, kBolt, kBolt}));
  // The unique id shows that the same bolt still lies there, not one that was taken and put back.
  EXPECT_EQ(board.At({0, 0}).Item()->UniqueId(), onBoard);
  EXPECT_EQ(heard, "");

  EXPECT_TRUE(Remover().RemoveOrderItems({kBolt, kBolt, kCandle}));
  // Bolt and candle come from cells and the other bolt from its slot; the board speaks once, after
  // all three.
  EXPECT_EQ(heard, "cell cell slot told");
  // Of the three filled cells only the cobwebbed one is left, next to 62 empty ones.
  EXPECT_EQ(board.Count(0), 62);
  EXPECT_EQ(board.IdAt({0, 1}), kBolt);
  // The candle on the board went first, so the stored one stays.
  EXPECT_THAT(StoredIds(), ElementsAre(kCandle));
  EXPECT_THAT(board.errors, IsEmpty());
}

TEST_F(ItemRemoval, AFamilyLeavesEveryPlaceOfItsBoardWhetherThatIsLoadedOrNot) {
  auto& boards = board.Get<IBoardChangeModel>();
  auto& box = board.Get<RewardInventoryModel>();
  // With 0 loaded, board 20 is cleared in its saved data and board 0 in its cells; with 20 loaded
  // it is the other way round. So both ways run for both boards.
  for (const int loaded : {0, 20}) {
    // Hidden, to show that a family goes whatever state its items are in.
    board.Put({0, 0}, kSaw, kHidden);
    board.Put({0, 1}, kCandle);
    board.Put({0, 2}, kPaperBags).PersistentData().backpackItemData = BagOf(kBolt).backpackItemData;
    while (!Storage().Items().empty()) Storage().RetrieveItem(0);
    Storage().AddItem(PersistentBoardItemData::New(kBolt));
    Storage().AddItem(BagOf(kWrench));
    // The firefly survives each round, so the one from the first would otherwise be counted again
    // in the second.
    box.DeleteItem(kFirefly);
    for (const int id : {kBolt, kFirefly, kHammer}) box.Add(id, true, RewardSource::Quests);

    boards.TryChangeBoard(loaded);
    Remover().RemoveItemsFromCategory({101}, 20);
    EXPECT_THAT(StoredIds(), ElementsAre(kBolt, kPaperBags)) << "the storage is the main board's";
    Remover().RemoveItemsFromCategory({101}, 0);
    // Back to the main board, so that the checks read its cells even when it was cleared as saved
    // data.
    boards.TryChangeBoard(0);

    EXPECT_EQ(board.IdAt({0, 0}), 0);
    EXPECT_EQ(board.IdAt({0, 1}), kCandle);
    EXPECT_THAT(board.At({0, 2}).Item()->PersistentData().backpackItemData->items, IsEmpty());
    ASSERT_THAT(StoredIds(), ElementsAre(kPaperBags));
    EXPECT_THAT(Storage().Items()[0].backpackItemData->items, IsEmpty());
    EXPECT_THAT(box.Items(), ElementsAre(kFirefly));
  }
  EXPECT_THAT(board.errors, IsEmpty());
}
