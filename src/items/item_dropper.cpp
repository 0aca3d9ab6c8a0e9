/*
 * Turns an item id into an item on a free cell, with a flight from its origin, or into an entry of
 * the reward box when no cell is free.
 */
#include "items/item_dropper.h"

#include <utility>

#include "base/log.h"
#include "board/cells/board_item_generator.h"
#include "board/flights/board_flights.h"
#include "board/reward_box/reward_inventory_model.h"
#include "economy/collect_announcer.h"

void ItemDropper::Drop(int itemId, const EntryRef& origin, const EntryRef& freeEntry) {
  BoardItemGenerator::NewItem item = generator_.GenerateItem(itemId);
  if (!freeEntry) return;  // its discovery has ended an event, and that board
  freeEntry->SetItem(std::move(item));
  flights_.Fly(BoardFlightKind::SourceGeneration, origin, freeEntry);
}

bool ItemDropper::DropOrKeep(int itemId, const EntryRef& origin, const EntryRef& freeEntry,
                             RewardSource source) {
  // Asked first, so an unknown id reaches neither the board nor the reward box.
  if (!generator_.CanGenerateItem(itemId)) {
    LogError("Item {} cannot drop: it is not in the catalog.", itemId);
    return false;
  }
  if (freeEntry) {
    Drop(itemId, origin, freeEntry);
    // Read again after Drop, which may have lost the cell; the caller must not announce it then.
    return static_cast<bool>(freeEntry);
  }
  const Vec3 place = FlightToGround(origin->WorldPosition());
  rewardBox_.Add(itemId, true, source);
  announcer_.CollectReward(place, itemId);
  return false;
}
