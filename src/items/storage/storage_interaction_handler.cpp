/*
 * Moves items between board and storage, by call or when a drag ends over the storage. Both ways
 * ask first for all that could refuse the move, then change storage and cell, then tell the board,
 * and raise their own event last. PutAway and Thaw each get the current time, one as the item goes
 * in and the other as it comes out.
 */
#include "items/storage/storage_interaction_handler.h"

#include "base/log.h"
#include "board/cells/board_item_generator.h"
#include "board/cells/empty_entry_finder.h"
#include "board/changes/board_actions.h"
#include "board/input/input_model.h"
#include "board/input/item_drag_model.h"
#include "items/accelerators/source_accelerator_item_model.h"
#include "items/storage/storage_inventory_model.h"
#include "items/storage/stored_items.h"
#include "toolkit/clocks.h"
#include "ui/toast_notification_type.h"

StorageInteractionHandler::StorageInteractionHandler(IStorageInventoryModel& storage,
                                                     const InputModel& input, ItemDragModel& drag,
                                                     const EmptyEntryFinder& finder,
                                                     BoardItemGenerator& generator,
                                                     BoardActions& actions,
                                                     const IDateTimeProvider& clock)
    : storage_(storage),
      drag_(drag),
      finder_(finder),
      generator_(generator),
      actions_(actions),
      clock_(clock) {
  subscriptions_ += input.OnDragStart.Subscribe([this](const EntryRef& entry) {
    // Cell and item are both remembered, so a drop stores nothing if either has gone in the
    // meantime.
    dragged_ = entry;
    draggedItem_ = entry ? entry->Item() : nullptr;
  });
  subscriptions_ += input.OnDragEndToInventory.Subscribe([this] {
    if (dragged_ && draggedItem_) (void)MoveItemFromBoardToStorage(*dragged_);
  });
  // Forgets the cell, so the drop on the storage has to be raised before the general end of the
  // drag.
  subscriptions_ += input.OnDragEnd.Subscribe([this](const EntryRef&) { ClearDraggedEntry(); });
}

bool StorageInteractionHandler::MoveItemFromBoardToStorage(BoardEntryModel& entry) {
  // These refusals are silent; the two below also raise their reason.
  if (!storage_.IsInteractable() || !entry.HasItem() || !entry.Item()->IsFree()) return false;
  if (storage_.IsFull()) return Refuse(ToastNotificationType::FullInventory);
  if (IsActiveAccelerator(*entry.Item())) return Refuse(ToastNotificationType::AcceleratorActive);

  const EntryRef left = entry;
  // Asked while the item is still in its cell; the drag is told only once the item is stored.
  const bool wasDragged = drag_.IsDraggingEntry(entry);
  storage_.AddItem(PutAway(entry, clock_.UtcNow()));
  actions_.StorageAddItem(entry);
  if (wasDragged) drag_.HandleInventoryAdd();
  OnItemAdd.Raise(left);
  return true;
}

bool StorageInteractionHandler::RetrieveItemFromStorage(int slot) {
  if (slot < 0 || slot >= std::ssize(storage_.Items())) return false;
  const int itemId = storage_.Items()[slot].id;
  // Checked before anything is taken out, since an item that cannot be generated would be lost
  // between storage and board.
  if (!generator_.CanGenerateItem(itemId)) {
    LogWarning("Item {} stays stored: it is not in the catalog.", itemId);
    return false;
  }
  const EntryRef free = finder_.GetNextAvailableEntry();
  if (!free) return Refuse(ToastNotificationType::FullBoard);
  // The retrieval comes after the last refusal. It raises the storage's events while the item is
  // on its way, so their listeners find it neither stored nor on the board.
  free->SetItem(generator_.GenerateItem(Thaw(storage_.RetrieveItem(slot), clock_.UtcNow())));
  actions_.StorageItemRetrieval(*free);
  OnItemRetrieved.Raise(slot, free);
  return true;
}

// Answers false so that a caller can refuse and return in one line.
bool StorageInteractionHandler::Refuse(ToastNotificationType why) {
  OnInvalidInputTriggered.Raise(why);
  return false;
}
