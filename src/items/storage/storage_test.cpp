/*
 * Tests the storage through the whole game: items are dragged to its button with a scripted
 * pointer, taken out through the interaction handler, and checked in the model. A restart is
 * played by starting a second game from the save that Close returns, here with changed settings.
 * Refusals are read from the list that TestItems fills.
 */
#include <gmock/gmock.h>

#include "items/chests/chest_model.h"
#include "items/storage/storage_interaction_handler.h"
#include "items/storage/storage_inventory_model.h"
#include "items/testing/test_items.h"

namespace {

using testing::ElementsAre;

class BackRoom : public testing::Test, public TestItems, public Items {
 protected:
  BackRoom() { Start(); }
  void Store(Vec2Int cell) {
    Pointer().Drag(cell, ScriptedPointer::kStorageButton);
    Wait(0.3);
  }
  // Reuses one cell, so each item has to leave it before the next is put there; one that the
  // storage refuses stays in {4, 4}.
  void StoreNew(std::initializer_list<int> ids) {
    for (const int id : ids) {
      Put({4, 4}, id);
      Store({4, 4});
    }
  }
  std::vector<int> Stored() {
    std::vector<int> ids;
    for (const PersistentBoardItemData& item : storage.Items()) ids.push_back(item.id);
    return ids;
  }
  IStorageInventoryModel& storage = Get<IStorageInventoryModel>();
  IStorageInteractionHandler& door = Get<IStorageInteractionHandler>();
};

TEST_F(BackRoom, HasFiveFreeSlotsOfTwentyAndSellsTheOthersInTurn) {
  EXPECT_EQ(storage.SlotCount(), 20);
  StoreNew({kBolt, kBolt, kBolt, kBolt, kBolt, kTorch});
  EXPECT_EQ(IdAt({4, 4}), kTorch);
  EXPECT_THAT(refusals, ElementsAre(ToastNotificationType::FullInventory));

  for (const int gemsLeft : {40, 25, 5}) {
    EXPECT_TRUE(storage.PurchaseEntry());
    EXPECT_EQ(Gems(), gemsLeft);
  }
  EXPECT_FALSE(storage.PurchaseEntry());
  Store({4, 4});

  TestItems later(Close());
  later.Change<InventoryEntryPurchaseCatalogSettings>(
      [](auto& slots) { slots.startingEntries = 12; });
  later.Start();
  // The number of open slots comes from the save, 5 free and 3 bought, and does not grow to the 12
  // of the new setting. The torch is the sixth item, hence slot 5.
  EXPECT_EQ(later.Get<IStorageInventoryModel>().EnabledSlotsAmount(), 8);
  EXPECT_EQ(later.Get<IStorageInventoryModel>().FindSlotOf(kTorch), 5);
}

TEST_F(BackRoom, HidesNothingWhateverSlotsNewSettingsBring) {
  StoreNew({kBolt, kBolt, kBolt, kBolt, kTorch});
  for (const int levels : {3, 25}) {  // fewer than he uses; more free ones behind those for sale
    TestItems later(Close());
    later.Change<InventoryEntryPurchaseCatalogSettings>([levels](auto& slots) {
      slots = {.startingEntries = levels, .purchases = {{.level = levels}}};
    });
    later.Start();
    const auto& slots = later.Get<IStorageInventoryModel>();
    // Slots 0 to 4 are in use. With 3 levels they must still exist, and with 25 the new free slots
    // are not handed to this save, so five items still fill it.
    EXPECT_EQ(slots.FindSlotOf(kTorch), 4) << levels;
    EXPECT_GE(slots.FirstSlotOnSale().value_or(slots.SlotCount()), 5) << levels;
    EXPECT_TRUE(slots.IsFull()) << levels;
  }
}

TEST_F(BackRoom, GivesLuggageBackClosedAndNothingOnAFullBoard) {
  Put({4, 4}, kHandbag);
  Use({4, 4});
  Store({4, 4});
  // An hour passes while the handbag is stored; none of it counts towards its opening, for it was
  // closed on the way in.
  Pass(60);
  Fill(kEgg);
  EXPECT_FALSE(door.RetrieveItemFromStorage(0));
  EXPECT_THAT(refusals, ElementsAre(ToastNotificationType::FullBoard));

  Clear({2, 2});
  EXPECT_TRUE(door.RetrieveItemFromStorage(0));
  EXPECT_FALSE(door.RetrieveItemFromStorage(0));
  EXPECT_EQ(PartAt<ChestModel>({2, 2}).CurrentChestState(), ChestState::Closed);
}

TEST_F(BackRoom, TakesOnlyWhatIsHisAndOnlyWhileItsButtonAnswers) {
  Put({0, 0}, kBolt, kCobweb);
  PutBubble({0, 1}, kHammer);
  Put({0, 2}, kTorch);
  Store({0, 0});
  Store({0, 1});
  storage.SetInteractable(false);
  Store({0, 2});
  EXPECT_THAT(Stored(), testing::IsEmpty());
  EXPECT_THAT(refusals, testing::IsEmpty());
}

TEST_F(BackRoom, SortsByTheNextOrderOnlyWhenNothingWasAdded) {
  StoreNew({kCoin, kHammer, kToolbox, kBolt});
  storage.SortItems();
  EXPECT_THAT(Stored(), ElementsAre(kToolbox, kBolt, kHammer, kCoin));
  storage.SortItems();
  EXPECT_THAT(Stored(), ElementsAre(kBolt, kHammer, kCoin, kToolbox));
  // An added item makes the next sort repeat the last order, so the toolbox stays at the end.
  StoreNew({kPaperBags});
  storage.SortItems();
  EXPECT_THAT(Stored(), ElementsAre(kBolt, kHammer, kPaperBags, kCoin, kToolbox));
}

TEST_F(BackRoom, KeepsWhatTheCatalogHasLostAtTheEnd) {
  storage.AddItem(PersistentBoardItemData::New(55));
  StoreNew({kBolt});
  storage.SortItems();
  // The handler refuses to take out an id that the catalog does not know, and the item keeps its
  // slot.
  EXPECT_FALSE(door.RetrieveItemFromStorage(1));
  EXPECT_THAT(Stored(), ElementsAre(kBolt, 55));
}

TEST_F(BackRoom, KnowsWhatOrdersWantAlsoInsideABag) {
  Put({0, 0}, kPaperBags);
  Put({0, 1}, kHammer);
  Drop({0, 1}, {0, 0});
  Store({0, 0});
  EXPECT_FALSE(storage.HasOrderItems());
  orders.missing = {kHammer};
  EXPECT_TRUE(storage.HasOrderItems());
}

}  // namespace
