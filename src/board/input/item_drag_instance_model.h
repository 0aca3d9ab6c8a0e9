#pragma once

#include <functional>

#include "board/flights/item_move_instance_model.h"
#include "board/input/board_input_manager_model.h"

// One dragged item: it waits until the pointer moves, follows it, and flies to where it lands.
// After a merge and after a flight into the storage the screen ends it, with FinishInstance; if no
// screen listens, it ends by itself.
class ItemDragInstanceModel : public ItemMoveInstanceModel {
 public:
  ItemDragInstanceModel(ICoroutineRunner& runner, const ITimeProvider& time, BoardEntryModel& start,
                        std::function<Vec2()> pointer);

  BoardEntryModel* DragStartEntry() const { return drop_.start.Get(); }
  BoardEntryModel* DragEndEntry() const { return drop_.end.Get(); }
  bool IsDragging() const { return isDragging_; }
  bool IsItemMovementStarted() const { return isItemMovementStarted_; }

  void Initialize() { routine_.Start(Follow()); }
  void MergeItem() { isMerging_ = true; }
  void HandleInventoryAdd(FlightAnchor storageButton);
  void HandleDragEnd(const DragEnd& drop, bool isValidMerge);
  void ChangeRoute(BoardEntryModel& newDestination, float seconds) override;
  void FinishInstance();

  Event<EntryRef> OnDragStart;  // the item leaves its cell
  Event<DragEnd> OnDragEnd;
  Event<EntryRef> OnMoveToEntryStarted;
  Event<DragEnd> OnLateDragEnd;  // it has landed, and not in a merge
  Event<EntryRef> OnItemMerged;
  Event<> OnItemAddedToInventory;
  Event<> OnDragFinished;  // once, however it ends

 private:
  Routine Follow();
  Routine FlyIntoStorage();
  void StepTowardsPointer();
  void StartLanding();
  void Land();

  const std::function<Vec2()> pointer_;
  const Vec2 pressedAt_;
  DragEnd drop_;
  Vec2 velocity_;
  std::optional<FlightAnchor> storageButton_;  // once the item has been stored
  bool isDragging_ = true;
  bool isItemMovementStarted_ = false;
  bool isFinished_ = false;
  Subscription arrival_;
};

using Drag = std::shared_ptr<ItemDragInstanceModel>;
