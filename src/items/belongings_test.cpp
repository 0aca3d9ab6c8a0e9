/*
 * Plays random actions on a running game and checks after each one that no family has gained or
 * lost. Fill puts things on the board, Act does one action, and Count adds up the board, the
 * storage and the reward box. What rightly leaves or enters is booked in gone, so Count plus gone
 * must stay equal to the count at the start of the round.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>

#include <map>

#include "base/testing/rounds.h"
#include "board/input/item_selection_model.h"
#include "board/reward_box/reward_inventory_model.h"
#include "board/sale/item_sale_manager_model.h"
#include "items/generators/source_item_manager_model.h"
#include "items/storage/storage_interaction_handler.h"
#include "items/storage/storage_inventory_model.h"
#include "items/testing/items_at_random.h"
#include "items/tools/backpack_item_model.h"
#include "options/game_global_settings.h"

namespace {

using ItemNumbers = GameGlobalSettings::ItemSettings;

// Things are moved, merged, cut, sold, taken back, put away and taken out, in any order and also
// while the last one still flies. Counted in items of level 1, a family never gains or loses.
class Belongings : public ItemsAtRandom {
 protected:
  Belongings() : ItemsAtRandom(5) {}

  using Wealth = std::map<int, long>;

  void Fill();
  void Act();
  Wealth Count();
  // Adds to the given sum, so one map can collect from several places.
  void Add(Wealth& wealth, const PersistentBoardItemData& item);

  Wealth gone;  // sold, less what was taken back and what generators have dropped
  // Describes the latest action for the message of a failed check.
  std::string last;
};

void Belongings::Fill() {
  constexpr int kThings[] = {kBolt,   kBolt,     kScrewdriver, kWrench,  kWrench,    kHammer,
                             kCandle, kFirefly,  kBucket,      kToolbox, kPaperBags, kPaperBags,
                             kCrab,   kScissors, kToolSet,     kTorch,   kBasket,    kSuitcase};
  for (const int id : kThings) {
    const Vec2Int cell = AnyCell();
    // A taken cell is left alone, so a round may put down fewer than the 18 things listed.
    if (game->IdAt(cell) != 0) continue;
    // About one thing in eight lies under a cobweb.
    game->Put(cell, id, Below(8) == 0 ? kCobweb : LockedItemData::New());
  }
}

void Belongings::Act() {
  const Vec2Int cell = AnyCell();
  const Vec2Int to = Below(2) == 0 ? TwinOf(cell) : AnyCell();
  auto& storage = game->Get<IStorageInteractionHandler>();
  auto& sale = game->Get<ItemSaleManagerModel>();
  auto& box = game->Get<RewardInventoryModel>();
  const int stored = static_cast<int>(game->Get<IStorageInventoryModel>().Items().size());
  BoardItemModel* item = game->At(cell).Item();
  const int action = Below(12);
  // Written before the action, so that the message shows the ids as they were.
  last = fmt::format("{} on {},{} ({}) to {},{} ({})", action, cell.x, cell.y, game->IdAt(cell),
                     to.x, to.y, game->IdAt(to));
  switch (action) {
    // Four of the twelve numbers mean a drag, which makes it the most frequent action.
    case 0:
    case 1:
    case 2:
    case 3:
      return game->Pointer().Drag(cell, to);
    case 4:
      return game->Pointer().Drag(cell, ScriptedPointer::kStorageButton);
    case 5:
      if (stored > 0) (void)storage.RetrieveItemFromStorage(Below(stored));
      return;
    case 6: {  // without a tap on what would drop something new
      if (!item || !item->IsBackpack()) return;
      return game->Use(cell);
    }
    case 7: {
      if (!item || !item->IsFree()) return;
      game->Pointer().Tap(cell);
      // Counted after the tap, which selects the item: if the tap made something drop, the
      // subscription in the test has booked it already, and it must not enter the difference made
      // by the sale.
      const Wealth before = Count();
      if (!sale.Sell()) return;
      // The difference goes into gone. A family worth 12 before and 8 after adds 4. Going through
      // both counts also covers a family that was sold out and is missing from the second.
      for (const auto& [family, value] : before) gone[family] += value;
      for (const auto& [family, value] : Count()) gone[family] -= value;
      return;
    }
    case 8: {
      const Wealth before = Count();
      if (!sale.UndoSale()) return;
      // The same sum as for a sale, with the opposite result: 8 before and 12 after add -4, which
      // cancels the 4 of that sale.
      for (const auto& [family, value] : before) gone[family] += value;
      for (const auto& [family, value] : Count()) gone[family] -= value;
      return;
    }
    case 9:
      box.ForceRemove();
      return;
    // A second finger comes down in the middle of a drag, and the pointer moves on before it is
    // released.
    case 10:
      game->Pointer().Press(cell);
      game->Pointer().MoveTo(to);
      game->Pointer().SetTouchCount(2);
      game->Pointer().MoveTo(AnyCell());
      return game->Pointer().Release();
    default:
      // Lets up to 19 frames pass, or none, so the next action may come while things still move.
      return game->Frames(Below(20));
  }
}

void Belongings::Add(Wealth& wealth, const PersistentBoardItemData& item) {
  wealth[ItemNumbers::GetItemFamily(item.id)] += ItemNumbers::GetItemValue(item.id);
  // Contents count at any depth, so a thing that is put into a backpack leaves the sum unchanged.
  for (const PersistentBoardItemData& inside : ContentsOf(item)) Add(wealth, inside);
}

Belongings::Wealth Belongings::Count() {
  Wealth wealth;
  for (const BoardEntryModel& entry : game->Get<BoardGrid>()) {
    if (entry.HasItem()) Add(wealth, entry.Item()->PersistentData());
  }
  for (const PersistentBoardItemData& item : game->Get<IStorageInventoryModel>().Items()) {
    Add(wealth, item);
  }
  for (const int id : game->Get<RewardInventoryModel>().Items()) {
    Add(wealth, PersistentBoardItemData::New(id));
  }
  // These two families may change without a sale or a reported drop, so they are taken out after
  // the adding up and never compared.
  wealth.erase(202);  // scissors wear out
  wealth.erase(903);  // some merges drop a Sparkle
  return wealth;
}

TEST_F(Belongings, AreNeitherLostNorDoubledWhateverThePlayerDoesWithThem) {
  game->purse.save.unlocks.saleEnabled = true;
  game->Start();
  const auto drops = game->Get<ISourceItemManagerModel>().OnEntryGenerated.Subscribe(
      [this](const GeneratedEntry& dropped) {
        const int id = dropped.destination->Item()->Id();
        // A drop makes the count grow, so gone falls by as much: a count that goes from 10 to 12
        // is balanced by -2.
        gone[ItemNumbers::GetItemFamily(id)] -= ItemNumbers::GetItemValue(id);
      });
  for (int round = 0; round < Rounds(60, 2000); ++round) {
    Fill();
    // Fill has just added things, so the books start again from a new count.
    gone.clear();
    const Wealth before = Count();
    for (int action = 0; action < 60; ++action) {
      Act();
      Wealth now = Count();
      for (const auto& [family, value] : gone) now[family] += value;
      // A family that has vanished altogether is still compared, because reading it from the map
      // gives 0.
      for (const auto& [family, value] : before) {
        ASSERT_EQ(now[family], value) << "family " << family << " in round " << round << ", action "
                                      << action << ": " << last;
      }
    }
    ASSERT_THAT(game->errors, testing::IsEmpty());
    // Makes room for the next Fill. What is thrown away here needs no booking, since the next
    // round counts anew.
    for (int i = 0; i < 25; ++i) game->Clear(AnyCell());
    while (!game->Get<IStorageInventoryModel>().Items().empty()) {
      game->Get<IStorageInventoryModel>().RetrieveItem(0);
    }
  }
}

}  // namespace
