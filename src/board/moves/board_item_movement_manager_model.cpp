/*
 * Moves items between cells without a merge. The cells are changed first, then flights already in
 * the air are corrected, and only then is the change announced, so listeners see the finished
 * board.
 */
#include "board/moves/board_item_movement_manager_model.h"

#include <utility>

#include "board/cells/empty_entry_finder.h"
#include "board/flights/board_flights.h"
#include "board/flights/board_item_move_instances_manager.h"

namespace {
bool HoldsMovableItem(const BoardEntryModel& entry) {
  return entry.HasItem() && !entry.Item()->IsLocked();
}
}  // namespace

bool BoardItemMovementManagerModel::Move(BoardEntryModel& origin, BoardEntryModel& destination) {
  if (!HoldsMovableItem(origin) || destination.HasItem()) return false;
  const EntryWay way{origin, destination};
  destination.SetItem(origin.ClearItem());
  actions_.EntryMoved(origin, destination);
  // The reference was set from a living cell, so if it is empty now, the announcement has done
  // away with that cell. The move still counts.
  if (way.origin) OnEntryMoved.Raise(way);
  return true;
}

void BoardItemMovementManagerModel::TryToPush(BoardEntryModel& origin,
                                              BoardEntryModel& destination) {
  if (&origin == &destination || !HoldsMovableItem(origin) || !HoldsMovableItem(destination)) {
    return;
  }
  // Searched while the origin still holds its item, so the origin is not taken for a free cell.
  BoardEntryModel* free = finder_.GetNextAvailableEntry(destination);
  BoardEntryModel& newEntry = free ? *free : origin;

  // Taken out first, because on a full board newEntry is the origin: A and B then trade items
  // without overwriting each other.
  auto dragged = origin.ClearItem();
  newEntry.SetItem(destination.ClearItem());
  destination.SetItem(std::move(dragged));

  // A merge flight to this cell is ended; any other follows its item to the new cell.
  if (registry_.IsAnyItemMergingWithEntry(destination)) {
    registry_.FinishInstanceMove(destination);
  } else {
    registry_.ChangeInstanceRoute(destination, newEntry);
  }

  if (free) {
    AnnouncePush({origin, destination, newEntry});
  } else {
    AnnounceSwap({origin, destination});
  }
}

void BoardItemMovementManagerModel::AnnouncePush(const EntryPush& push) {
  actions_.EntryPushed(*push.origin, *push.destination, *push.newEntry);
  if (!push.origin) return;
  flights_.Fly(BoardFlightKind::Push, push.destination, push.newEntry);
  OnEntryPushed.Raise(push);
}

void BoardItemMovementManagerModel::AnnounceSwap(const EntryWay& dragged) {
  actions_.EntrySwapped(*dragged.origin, *dragged.destination);
  if (!dragged.origin) return;
  flights_.Fly(BoardFlightKind::Swap, dragged.destination, dragged.origin);
  // Turned round: for a drag from A to B this says B to A.
  OnEntrySwapped.Raise({dragged.destination, dragged.origin});
}
