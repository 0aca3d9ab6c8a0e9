/*
 * Takes an item id from the reward box to a cell: picks the cell, generates the item, reports the
 * change and starts the flight.
 */
#include "board/reward_box/reward_placer.h"

#include "board/cells/board_grid.h"
#include "board/cells/board_item_generator.h"
#include "board/cells/empty_entry_finder.h"
#include "board/changes/board_actions.h"
#include "board/flights/board_flights.h"

BoardEntryModel* RewardPlacer::FindCell(std::optional<Vec2Int> wanted) const {
  BoardEntryModel* cell = wanted ? grid_.Find(*wanted) : nullptr;
  return cell && !cell->HasItem() ? cell : finder_.GetNextAvailableEntry();
}

void RewardPlacer::Lay(int itemId, const EntryRef& cell, Vec2 flyingFrom) {
  // Generated before the cell is checked, because this call can empty the reference; the new item
  // is then dropped without being laid.
  BoardItemGenerator::NewItem item = generator_.GenerateItem(itemId);
  if (!cell) return;  // an event has ended with this very item, and its board with it
  cell->SetItem(std::move(item));
  actions_.RewardInventoryItemRemoved(*cell);
  flights_.Fly(BoardFlightKind::RewardInventory, flyingFrom, cell);
}

void RewardPlacer::TellHoldingsChanged() { actions_.HoldingsChanged(); }
