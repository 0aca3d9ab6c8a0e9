/*
 * Makes room on the board by putting items into bags or the storage, by fetching back what has
 * become useful, and by selling. Each habit looks at the board afresh and returns one gesture, or
 * none if it does not apply. Putting away and selling both begin with the idle items and share one
 * measure of elbow room, so a careful player starts at fewer than 24 free cells and a careless one
 * only when none is left.
 */
#include <algorithm>
#include <tuple>

#include "app/testing/player/board_habits.h"
#include "app/testing/player/board_sight.h"
#include "board/cells/board_entry_model.h"
#include "board/sale/sale_rules.h"
#include "items/generators/manual_source_item_model.h"
#include "items/storage/storage_inventory_model.h"
#include "items/tools/backpack_item_model.h"

namespace habits {
namespace {

bool IsTool(const BoardItemModel& item) {
  return item.IsScissor() || item.IsMirror() || item.IsSurpriseBox();
}

// Products, parts of generators and tools: what does nothing while it lies there.
std::vector<BoardSight::Cell> IdleItems(const BoardSight& board) {
  std::vector<BoardSight::Cell> cells = board.own;
  std::erase_if(cells, [](BoardSight::Cell cell) {
    const BoardItemModel& item = *cell->Item();
    return item.IsManualSource() || item.IsAutoSource() || item.IsChest() || item.IsBackpack() ||
           item.IsAccelerator() || item.IsCollectible();
  });
  return cells;
}

// A careful player tidies up long before the board is full.
bool HasElbowRoom(const PlayerMind& he, const BoardSight& board) {
  return board.Room() >= (he.kind.isCareful ? 24 : 1);
}

std::vector<BoardSight::Cell> ItemsToPutAway(const PlayerMind& he, const BoardSight& board) {
  constexpr int kRareLevel = 6;
  if (HasElbowRoom(he, board)) return {};
  std::vector<BoardSight::Cell> cells = IdleItems(board);
  // What can be merged or is still wanted stays, and so do tools. While cells are free, only parts
  // of generators and items from level 6 go: with 10 free, a lone level 3 stays and a level 6
  // leaves; with none free, both leave.
  std::erase_if(cells, [&](BoardSight::Cell cell) {
    const BoardItemModel& item = *cell->Item();
    const bool waitsLong = item.IsPotentialManualSource() || item.Level() >= kRareLevel;
    const bool hasTwin = board.Spare(item.Id()) >= 2 || board.TwinFor(item.Id(), cell);
    const bool isWanted = board.AtHand(item.Id()) < 1;
    return hasTwin || isWanted || IsTool(item) || (board.Room() > 0 && !waitsLong);
  });
  return cells;
}

// What is large waits longest for its twin.
BoardSight::Cell LargestOf(const std::vector<BoardSight::Cell>& cells) {
  const auto largest = std::ranges::max_element(
      cells, {}, [](BoardSight::Cell cell) { return cell->Item()->Level(); });
  // Null for an empty list, which callers must test before they use the cell.
  return largest == cells.end() ? nullptr : *largest;
}

// Luggage keeps bringing parts and bags, rods become otters, and no order asks for what they are in
// the end: he sells the third.
BoardSight::Cell AnimalTooMany(const PlayerMind& he, const BoardSight& board) {
  return board.First([&](const BoardItemModel& item) {
    // Not every item has this part, so it is tested before its energy is asked for.
    const auto* source = item.Part<ManualSourceItemModel>();
    const bool isOtter = item.IsTemporarySource() && !item.IsChest();
    const bool isGenerator = item.IsAutoSource() || (source && source->SpendsEnergy());
    // Only those at their highest level count, since lower ones can still be merged into something
    // better.
    return (isGenerator || isOtter || item.IsBackpack()) && item.IsMaxLevel() &&
           board.Spare(item.Id()) > 2 && he.See<SaleRules>().CanSell(item);
  });
}

}  // namespace

Intent PutIntoBag(PlayerMind& he, const BoardSight& board) {
  for (const BoardSight::Cell cell : board.own) {
    const auto* bag = cell->Item()->Part<BackpackItemModel>();
    if (!bag) continue;
    // Each bag is asked anew, as one may refuse what the next accepts. Bags are never among the
    // idle items, so none is put into another.
    std::vector<BoardSight::Cell> fitting = ItemsToPutAway(he, board);
    std::erase_if(fitting, [&](BoardSight::Cell each) {
      return !bag->CanAddItem(each->Item()->PersistentData());
    });
    if (!fitting.empty()) return board.Drag(LargestOf(fitting), cell);
  }
  return {};
}

Intent TakeFromBag(PlayerMind& he, const BoardSight& board) {
  const BoardSight::Cell cell = board.First([&](const BoardItemModel& item) {
    const auto* bag = item.Part<BackpackItemModel>();
    // The bag must hold something before the id inside is asked for.
    return bag && bag->HasItem() && board.IsWorthFetching(bag->ItemIdInside());
  });
  return cell ? board.Tap(cell) : Intent();
}

Intent Store(PlayerMind& he, const BoardSight& board) {
  const BoardSight::Cell cell = LargestOf(ItemsToPutAway(he, board));
  const IStorageInventoryModel& storage = he.See<IStorageInventoryModel>();
  // The cell is tested here, before its item is dragged: nothing to put away means no gesture.
  if (!cell || storage.IsFull() || !storage.IsInteractable()) return {};
  const Intent door = he.Press("storage");
  // A drag from the item to the storage button, so it needs the button within reach; a tap there
  // would open the storage instead.
  return door ? Gesture{board.Tap(cell).from, door->to} : Intent();
}

Intent OpenStorage(PlayerMind& he, const BoardSight& board) {
  return board.SlotWorthEmptying() ? he.Press("storage") : Intent();
}

Intent SellInHaste(PlayerMind& he, const BoardSight& board) {
  // Even in haste Sell applies its own limits, so a careless player sells nothing while a cell is
  // free.
  return he.kind.isCareful ? Intent() : Sell(he, board);
}

// The smallest product that nobody wants, before parts of generators and what somebody does.
// Sooner still what cannot grow and lies there twice: in some months it would fill the board.
Intent Sell(PlayerMind& he, const BoardSight& board) {
  if (HasElbowRoom(he, board)) return {};
  // Comes before the test for a full board, so a careful player sells these while cells are still
  // free. It is also the one way to sell generators, for the idle items leave them out.
  if (const auto animal = AnimalTooMany(he, board)) return board.PressItsButton(animal);
  if (board.Room() > 0) return {};
  std::vector<BoardSight::Cell> cells = IdleItems(board);
  std::erase_if(cells,
                [&](BoardSight::Cell cell) { return !he.See<SaleRules>().CanSell(*cell->Item()); });
  // False sorts before true, so wanted items come last, then help, and piled-up ones lead. An
  // unwanted level 2 product goes before a level 5, but a level 8 that is at its highest and lies
  // there twice goes before both.
  const auto cheapest = std::ranges::min_element(cells, {}, [&](BoardSight::Cell cell) {
    const BoardItemModel& item = *cell->Item();
    const bool isHelp = item.IsPotentialManualSource() || IsTool(item);
    const bool isPiledUp = item.IsMaxLevel() && board.Spare(item.Id()) > 1;
    return std::tuple(board.Spare(item.Id()) < 1, isHelp, !isPiledUp, item.Level());
  });
  return cheapest == cells.end() ? Intent() : board.PressItsButton(*cheapest);
}

}  // namespace habits
