#pragma once

#include <functional>
#include <vector>

#include "base/event.h"
#include "board/input/item_drag_instance_model.h"

class BoardActions;
class BoardHaptics;
class BoardItemMoveInstancesManager;
class MergeableItemManagerModel;

// Makes a drag for each item that is picked up, and owns it until it has landed.
class ItemDragModel {
 public:
  ItemDragModel(ICoroutineRunner& runner, const ITimeProvider& time, const InputModel& pointer,
                BoardInputManagerModel& input, BoardActions& actions,
                MergeableItemManagerModel& merges, BoardItemMoveInstancesManager& registry,
                BoardHaptics& haptics);

  // The one under the finger; those that are landing are not asked about.
  const Drag& Instance() const { return current_; }
  bool IsDraggingItem() const { return current_ != nullptr; }
  bool IsItemMovementStarted() const { return current_ && current_->IsItemMovementStarted(); }
  bool IsDraggingEntry(const BoardEntryModel& entry) const;

  void SetBoardRect(std::function<Rect()> pixels) { movementArea_ = std::move(pixels); }
  void SetStorageInventoryTransform(FlightAnchor button) { storageButton_ = std::move(button); }

  void HandleInventoryAdd();                // the dragged item has been stored
  void HandleDragEnd(const DragEnd& drop);  // the board has dealt with the drop
  void FinishDragInstance();
  void FinishAll();  // also those that are landing

  Event<Drag> OnDragStart;  // at the press, before the item has moved
  Event<DragEnd> OnDisableDragInstance;
  Event<Drag> OnDragFinished;

 private:
  struct OwnedDrag {
    Drag drag;
    Subscriptions subscriptions;
  };

  void Start(BoardEntryModel& entry);
  void Own(const Drag& drag);
  void Release(const ItemDragInstanceModel& drag);
  Vec2 PointerPosition() const;

  ICoroutineRunner& runner_;
  const ITimeProvider& time_;
  const InputModel& pointer_;
  BoardItemMoveInstancesManager& registry_;
  BoardHaptics& haptics_;
  std::function<Rect()> movementArea_;
  FlightAnchor storageButton_;
  Drag current_;
  std::vector<OwnedDrag> drags_;
  Subscriptions subscriptions_;
};
