/*
 * Moves items from the board into a bag and back out. Both ways check first and act afterwards, so
 * a refusal leaves the item where it was. PutAway stops the item's clocks on the way in and Thaw
 * moves them on when it comes out; the board actions are told after the move is done.
 */
#include "items/tools/backpack_item_manager_model.h"

#include "analytics/item_events.h"
#include "base/log.h"
#include "board/cells/board_item_generator.h"
#include "board/cells/empty_entry_finder.h"
#include "board/changes/board_actions.h"
#include "board/flights/board_flights.h"
#include "items/item_parts.h"
#include "items/storage/stored_items.h"
#include "items/tools/backpack_item_model.h"
#include "toolkit/clocks.h"
#include "ui/toast_notification_type.h"

// A bag in a bubble takes nothing: it would burst with all that it holds.
bool BackpackItemManagerModel::AddToBackpack(BoardEntryModel& origin,
                                             BoardEntryModel& destination) {
  auto* bag = PartOn<BackpackItemModel>(destination);
  if (!bag || !destination.Item()->IsFree() || !origin.HasItem()) return false;
  if (!bag->CanAddItem(origin.Item()->PersistentData())) return false;
  // Has to come before PutAway, which empties the cell that the id is read from.
  ItemEvents::BackpackStore(analytics_, origin.Item()->Id());
  bag->AddItem(PutAway(origin, clock_.UtcNow()));
  actions_.BackpackAddItem(origin, destination);
  return true;
}

bool BackpackItemManagerModel::RetrieveItem(BoardEntryModel& entry) {
  auto* bag = PartOn<BackpackItemModel>(entry);
  if (!bag || !bag->HasItem()) return false;
  if (!generator_.CanGenerateItem(bag->ItemIdInside())) {
    LogError("Item {} stays in its bag: it is not in the catalog.", bag->ItemIdInside());
    return false;
  }
  // The cell is found before the item leaves the bag; otherwise a full board would lose it.
  const EntryWay way{entry, finder_.GetNextAvailableEntry(entry)};
  if (!way.destination) {
    OnInvalidInputTriggered.Raise(ToastNotificationType::FullBoard);
    return false;
  }
  way.destination->SetItem(generator_.GenerateItem(Thaw(*bag->RetrieveItem(), clock_.UtcNow())));
  actions_.BackpackItemRetrieval(*way.destination, entry);
  flights_.Fly(BoardFlightKind::SourceGeneration, way.origin, way.destination);
  // The bag's cell is asked again because the calls above may have run code that changes the
  // board.
  if (way.origin) OnItemRetrieval.Raise(way.destination, way.origin);
  return true;
}
