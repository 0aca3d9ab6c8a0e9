#include "tutorial/tutorial_merge_enforcer.h"

#include "board/cells/board_item_model.h"
#include "board/input/item_drag_model.h"
#include "items/generators/manual_source_item_model.h"

TutorialMergeEnforcer::TutorialMergeEnforcer(const ItemDragModel& drags, BoardEntryModel& origin,
                                             BoardEntryModel& destination, bool imposeOrder)
    : origin_(origin), destination_(destination) {
  origin.SetInteractable(true);
  destination.SetInteractable(!imposeOrder);
  BlockSources(true);
  if (!imposeOrder) return;

  subscriptions_ += drags.OnDragStart.Subscribe([this](const Drag& drag) {
    destination_->SetInteractable(drag->DragStartEntry() == origin_.Get());
  });
  // An item that still lands must not shut the way of the one that is in the hand again.
  subscriptions_ += drags.OnDragFinished.Subscribe(
      [this, &drags](const Drag&) { destination_->SetInteractable(drags.IsDraggingItem()); });
}

TutorialMergeEnforcer::~TutorialMergeEnforcer() {
  for (const EntryRef& entry : {origin_, destination_}) {
    if (entry) entry->SetInteractable(false);
  }
  BlockSources(false);
}

// One in a web is blocked anyway, and stays so.
void TutorialMergeEnforcer::BlockSources(bool isBlocked) const {
  for (const EntryRef& entry : {origin_, destination_}) {
    if (!entry || !entry->HasItem() || entry->Item()->IsLocked()) continue;
    if (auto* source = entry->Item()->Part<ManualSourceItemModel>()) source->SetBlocked(isBlocked);
  }
}
