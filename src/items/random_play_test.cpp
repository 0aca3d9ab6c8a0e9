/*
 * Plays a board at random and checks that a reloaded game equals the one that was saved. Each
 * action picks a cell and fills it if it is empty; otherwise it draws something to do with the
 * item, the storage, the reward box, a sale or the clock. Belongings turns board, storage and
 * family values into lines of text, and the test compares the lines from before the save with
 * those of the reloaded game.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>

#include "base/testing/rounds.h"
#include "board/input/confirmations.h"
#include "board/input/item_selection_model.h"
#include "board/reward_box/reward_inventory_model.h"
#include "board/sale/item_sale_manager_model.h"
#include "items/bubbles/bubble_item_manager_model.h"
#include "items/chests/chest_model.h"
#include "items/chests/chest_speed_up_model.h"
#include "items/families/family_info.h"
#include "items/generators/source_item_model.h"
#include "items/generators/source_refresh_model.h"
#include "items/storage/storage_interaction_handler.h"
#include "items/storage/storage_inventory_model.h"
#include "items/surprise_box/surprise_box_manager_model.h"
#include "items/testing/items_at_random.h"
#include "items/tools/backpack_item_model.h"

namespace {

class RandomPlay : public ItemsAtRandom {
 protected:
  RandomPlay() : ItemsAtRandom(12) {}

  void Act();
  void PutSomething(Vec2Int cell);
  void DragAndAnswer(Vec2Int from, Vec2Int to);
  void UseAndAnswer(Vec2Int cell);
  void PayFor(BoardItemModel& item);
  std::vector<std::string> Belongings();
};

// An empty cell is filled instead of played with, so the actions below can count on an item being
// there.
void RandomPlay::Act() {
  const Vec2Int cell = AnyCell();
  BoardItemModel* item = game->At(cell).Item();
  if (!item) return PutSomething(cell);

  auto& storage = game->Get<IStorageInteractionHandler>();
  // Counted before the draw, so that the last action can pick a slot from 0 to stored - 1; with
  // nothing stored there is no slot to pick.
  const auto stored = static_cast<int>(game->Get<IStorageInventoryModel>().Items().size());
  // The whole list is built but only one entry runs, before Act returns, so capturing the locals
  // by reference holds. UseAndAnswer fills two of the twelve places. Pass gets a number below 5,
  // or one below 600 when Below(10) gives 0.
  const std::function<void()> actions[] = {
      [&] { DragAndAnswer(cell, AnyCell()); },
      [&] { DragAndAnswer(cell, TwinOf(cell)); },
      [&] { UseAndAnswer(cell); },
      [&] { UseAndAnswer(cell); },
      [&] { PayFor(*item); },
      [&] { game->Pass(Below(10) == 0 ? Below(600) : Below(5)); },
      [&] { game->Clear(cell); },
      [&] { game->Get<RewardInventoryModel>().ForceRemove(); },
      [&] { (void)game->Get<ItemSaleManagerModel>().Sell(); },
      [&] { (void)game->Get<ItemSaleManagerModel>().UndoSale(); },
      [&] {
        // A full storage or an active accelerator is refused by the handler without any change, so
        // its answer can be dropped.
        if (item->IsFree()) (void)storage.MoveItemFromBoardToStorage(game->At(cell));
      },
      [&] {
        if (stored > 0) (void)storage.RetrieveItemFromStorage(Below(stored));
      }};
  actions[Below(static_cast<int>(std::size(actions)))]();
}

void RandomPlay::PutSomething(Vec2Int cell) {
  constexpr int kKinds[] = {kBucket,   kToolbox,   kBasket,    kHen,  kBoat,    kRod,     kHammer,
                            kWrench,   kTorch,     kPaperBags, kCrab, kMirror,  kPeacock, kFlute,
                            kSuitcase, kStopwatch, kHandbag,   kTea,  kPresent, kGem,     kEnergy};
  const int id = kKinds[Below(static_cast<int>(std::size(kKinds)))];
  // One draw in twelve puts a bubble with kWrench and ignores the id drawn above. Otherwise a
  // second draw of twelve decides whether the item lies under kCobweb.
  if (Below(12) == 0) {
    game->PutBubble(cell, kWrench);
  } else {
    game->Put(cell, id, Below(12) == 0 ? kCobweb : LockedItemData::New());
  }
}

// Confirms after each drag without asking whether it has opened a popup, so the confirmation must
// also bear a call with nothing to confirm.
void RandomPlay::DragAndAnswer(Vec2Int from, Vec2Int to) {
  game->Pointer().Drag(from, to);
  game->Get<MirrorConfirmationModel>().ConfirmMirrorPopup();
}

void RandomPlay::UseAndAnswer(Vec2Int cell) {
  game->Use(cell);
  game->Get<HourglassConfirmationModel>().ConfirmHourglassPopup();
  // The choice comes before the use, which takes no choice of its own.
  game->Get<SurpriseBoxManagerModel>().Choose(Below(3));
  (void)game->Get<SurpriseBoxManagerModel>().UseSurpriseBox();
}

// Pays for one thing at most: a bubble first, then a chest, then a source whose recharge is
// enabled. Chest and source are paid with the price asked for in the same call, so offer and price
// agree.
void RandomPlay::PayFor(BoardItemModel& item) {
  auto& refills = game->Get<ISourceRefreshModel>();
  if (item.IsBubble()) {
    (void)game->Get<IBubbleItemManagerModel>().PurchaseByCurrency(item);
  } else if (item.Part<ChestModel>()) {
    auto& speedUp = game->Get<IChestSpeedUpModel>();
    (void)speedUp.SpeedUpChestOpening(item, speedUp.GetSpeedUpPrice(item).Info());
  } else if (SourceOf(item) && refills.IsCurrencyRechargeEnabled(item)) {
    (void)refills.RechargeByCurrency(item, refills.GetCurrencyRefreshPrice(item).Info());
  }
}

// Numbers are rounded in the text, so smaller differences do not count: 12.341 and 12.344 taps
// both read 12.34. Stored items carry no slot number, but the order of their lines still shows a
// change of order.
std::vector<std::string> RandomPlay::Belongings() {
  std::vector<std::string> lines;
  for (const BoardEntryModel& cell : game->Get<BoardGrid>()) {
    const BoardItemModel* item = cell.Item();
    if (!item) continue;
    const BaseSourceItemModel* source = SourceOf(*item);
    lines.push_back(fmt::format("{},{}: {}, free {}, {} charges, {} inside", cell.Position().x,
                                cell.Position().y, item->Id(), item->IsFree(),
                                source ? source->CurrentItemCharges() : 0,
                                ContentsOf(item->PersistentData()).size()));
  }
  for (const PersistentBoardItemData& item : game->Get<IStorageInventoryModel>().Items()) {
    lines.push_back(fmt::format("stored {}, {} inside", item.id, ContentsOf(item).size()));
  }
  const auto& families = game->Get<IBoardItemFamilyInfoManager>();
  for (const int id : {101002, 102002, 104002, 105002, 113002, 116002}) {
    // The family is the id without its last three digits: 101002 / 1000 is 101. The manager has to
    // know each of these families, as its answer is dereferenced at once.
    const IDropItemFamilyInfoModel& family = *families.GetFamilyInfoModel(id / 1000);
    lines.push_back(fmt::format("{}: {} in {} cells, {:.2f} taps, {:.0f} s", id,
                                family.TotalItemCredit(), family.TotalBoardSpaceUseCount(),
                                family.GetItemExpectedTapCost(id),
                                family.GetItemExpectedTimeCost(id)));
  }
  lines.push_back(fmt::format("gems worth {}", families.GetAccumulatedValue(kGem / 1000)));
  return lines;
}

// The families are asked after every action, so that a change they miss stays missed.
TEST_F(RandomPlay, AReloadedGameHasTheSameItemsChargesAndFamilyValues) {
  game->Start();
  for (int round = 0; round < Rounds(40, 400); ++round) {
    for (int action = 0; action < 50; ++action) {
      Act();
      Belongings();
    }
    game->Get<ItemSelectionModel>().ClearSelection();  // lets an expired bubble go
    game->Wait(1.1);
    // Taken after the selection is cleared and the wait is over, so that it describes just the
    // state that Close saves.
    const std::vector<std::string> before = Belongings();
    ASSERT_THAT(game->errors, testing::IsEmpty());

    BoardSave save = game->Close();
    // The old game ends before the new one is built, so the new one has nothing but the save to
    // start from.
    game.reset();
    game = std::make_unique<TestItems>(std::move(save));
    game->Start();
    ASSERT_EQ(Belongings(), before) << "in round " << round;
  }
}

}  // namespace
