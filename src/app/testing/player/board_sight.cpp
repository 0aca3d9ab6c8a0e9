/*
 * Takes stock of the board once, in the constructor, and answers questions from those counts and
 * lists. Items add to the counts and open orders take away from them, so a negative number is what
 * orders still miss. TwinFor() and IsWorthFetching() build on the counts to protect what orders
 * need. The lists hold pointers into the grid, so a sight is of no use once the board has changed.
 */
#include "app/testing/player/board_sight.h"

#include <algorithm>

#include "board/cells/board_grid.h"
#include "board/input/item_selection_model.h"
#include "items/storage/storage_inventory_model.h"
#include "items/tools/backpack_item_model.h"
#include "orders/order_manager_model.h"

static Vec2 PixelOfCell(BoardSight::Cell cell) { return FlightToScreen(cell->WorldPosition()); }

BoardSight::BoardSight(const PlayerMind& he) : he_(he) {
  for (const BoardEntryModel& cell : he.See<BoardGrid>()) {
    const BoardItemModel* item = cell.Item();
    if (!item) empty.push_back(&cell);
    // Counted before the filter below, so a free item counts even if he cannot touch its cell just
    // now.
    if (item && item->IsFree()) {
      Count(item->PersistentData());
      ++atHand_[item->Id()];
    }
    // What passes here has an item, so First() and TwinFor() may use cell->Item() without a check.
    if (!item || !cell.IsInteractable() || item->IsHidden() || item->IsBubble()) continue;
    (item->IsLocked() ? cobwebbed : own).push_back(&cell);
  }
  for (const PersistentBoardItemData& item : he.See<IStorageInventoryModel>().Items()) Count(item);
  for (const OrderPtr& order : he.See<IOrderManagerModel>().ActiveOrders()) {
    if (order->IsDelivered()) continue;
    // An id that is listed twice is taken off twice: with three on the board and an order for two,
    // one is left to spare.
    for (const int itemId : order->ItemObjectives()) {
      --spare_[itemId];
      --atHand_[itemId];
      if (std::ranges::count(order->ItemObjectives(), itemId) > 1) wantedInPairs_.insert(itemId);
    }
  }
}

// The back room adds to spare_ but not to atHand_; that difference tells IsWorthFetching() what
// has to be brought out.
void BoardSight::Count(const PersistentBoardItemData& item) {
  ++spare_[item.id];
  for (const PersistentBoardItemData& inside : ContentsOf(item)) ++spare_[inside.id];
}

BoardSight::Cell BoardSight::First(const ItemTest& test) const {
  const auto found = std::ranges::find_if(own, [&](Cell cell) { return test(*cell->Item()); });
  return found == own.end() ? nullptr : *found;
}

int BoardSight::Spare(int itemId) const {
  // Looked up without [], which would add an entry and is not allowed in a const method. An id
  // never counted gives 0.
  const auto spare = spare_.find(itemId);
  return spare == spare_.end() ? 0 : spare->second;
}

int BoardSight::AtHand(int itemId) const {
  const auto count = atHand_.find(itemId);
  return count == atHand_.end() ? 0 : count->second;
}

// One in a cobweb first, for that costs only one item of his own.
BoardSight::Cell BoardSight::TwinFor(int itemId, Cell itself) const {
  const auto twinAmong = [&](const std::vector<Cell>& cells, int cost) -> Cell {
    // Who minds none of this merges freely, except for an item that one order wants in a pair.
    const bool minds = he_.kind.isCareful || he_.Lesson() || wantedInPairs_.contains(itemId);
    // The cost is how many of his own a merge uses up. With two on the board and one ordered, 1 is
    // to spare: enough for a twin in a cobweb, too few for two of his own.
    if (minds && Spare(itemId) < cost) return nullptr;
    const auto twin = std::ranges::find_if(cells, [&](Cell cell) {
      const BoardItemModel& item = *cell->Item();
      return cell != itself && item.Id() == itemId && item.IsMergeable() && item.CanMerge();
    });
    return twin == cells.end() ? nullptr : *twin;
  };
  const Cell inCobweb = twinAmong(cobwebbed, 1);
  return inCobweb ? inCobweb : twinAmong(own, 2);
}

bool BoardSight::IsWorthFetching(int itemId) const {
  const bool hasTwinElsewhere = Spare(itemId) >= 2;
  if (Room() > 0 && AtHand(itemId) < 0) return true;  // an order waits for it
  // With a twin on the board one empty cell will do. If the twin is elsewhere too, both must come
  // out, and that takes two.
  return (Room() > 0 && TwinFor(itemId)) || (Room() > 1 && hasTwinElsewhere);
}

std::optional<int> BoardSight::SlotWorthEmptying() const {
  const auto stored = he_.See<IStorageInventoryModel>().Items();
  const auto item =
      std::ranges::find_if(stored, [this](const auto& each) { return IsWorthFetching(each.id); });
  if (item == stored.end()) return {};
  // The place in the list of stored items, not an item id.
  return static_cast<int>(item - stored.begin());
}

// A tap is a drag that ends where it began.
Gesture BoardSight::Tap(Cell cell) const { return Drag(cell, cell); }

Gesture BoardSight::Drag(Cell from, Cell to) const { return {PixelOfCell(from), PixelOfCell(to)}; }

Intent BoardSight::PressItsButton(Cell cell) const {
  // This takes two turns: the first selects the cell, and the button is pressed when he is asked
  // again with it selected.
  if (he_.See<ItemSelectionModel>().SelectedEntry() != cell) return Tap(cell);
  return he_.Press("itemInfo/primary");
}
