/*
 * Turns a press on an item into a drag and keeps that drag until it reports its end. current_ is
 * the one that follows the pointer, while drags_ also holds those still landing, so a new drag can
 * begin before the last has landed. Merges and drops are passed on to current_, and Release takes
 * a finished drag out of both.
 */
#include "board/input/item_drag_model.h"

#include <algorithm>
#include <utility>

#include "board/board_haptics.h"
#include "board/changes/board_actions.h"
#include "board/flights/board_item_move_instances_manager.h"
#include "board/input/input_model.h"
#include "board/moves/mergeable_item_manager_model.h"

ItemDragModel::ItemDragModel(ICoroutineRunner& runner, const ITimeProvider& time,
                             const InputModel& pointer, BoardInputManagerModel& input,
                             BoardActions& actions, MergeableItemManagerModel& merges,
                             BoardItemMoveInstancesManager& registry, BoardHaptics& haptics)
    : runner_(runner), time_(time), pointer_(pointer), registry_(registry), haptics_(haptics) {
  subscriptions_ += input.OnDragStart.Subscribe([this](const EntryRef& entry, bool canMove) {
    if (canMove && entry->HasItem()) Start(*entry);
  });
  // Has to arrive before HandleDragEnd, which reads IsMerging to judge the drop.
  subscriptions_ += merges.OnMergeSuccessful.Subscribe([this](const EntryWay& way) {
    if (IsDraggingEntry(*way.origin)) current_->MergeItem();
  });
  subscriptions_ += actions.OnDragOutdated.Subscribe([this] { FinishDragInstance(); });
}

bool ItemDragModel::IsDraggingEntry(const BoardEntryModel& entry) const {
  return current_ && current_->DragStartEntry() == &entry;
}

void ItemDragModel::HandleInventoryAdd() {
  if (current_) current_->HandleInventoryAdd(storageButton_);
}

void ItemDragModel::HandleDragEnd(const DragEnd& drop) {
  // The copy keeps the drag alive if it finishes within the call and Release lets it go.
  if (const Drag drag = current_) {
    // In a merge the partner stays on show until the dragged item arrives.
    const bool isValidMerge = !drag->IsMerging() || registry_.IsAnyItemGoingToEntry(*drop.end);
    drag->HandleDragEnd(drop, isValidMerge);
  }
  OnDisableDragInstance.Raise(drop);
  current_ = nullptr;
}

void ItemDragModel::FinishDragInstance() {
  if (current_) current_->FinishInstance();
}

void ItemDragModel::FinishAll() {
  // Finishing a drag can lead to Release, which erases from drags_, so the loop runs over a copy.
  std::vector<Drag> drags;
  for (const OwnedDrag& each : drags_) drags.push_back(each.drag);
  for (const Drag& drag : drags) drag->FinishInstance();
}

void ItemDragModel::Start(BoardEntryModel& entry) {
  registry_.FinishInstanceMove(entry);
  const Drag drag = std::make_shared<ItemDragInstanceModel>(runner_, time_, entry,
                                                            [this] { return PointerPosition(); });
  current_ = drag;
  // Subscribed before Initialize, so that nothing raised by the first step of the routine is
  // missed.
  Own(drag);
  drag->Initialize();
  OnDragStart.Raise(drag);
}

void ItemDragModel::Own(const Drag& drag) {
  ItemDragInstanceModel& owned = *drag;
  Subscriptions& subscriptions = drags_.emplace_back(OwnedDrag{drag}).subscriptions;
  subscriptions += owned.OnDragStart.Subscribe([this](auto&) { haptics_.Hold(); });
  subscriptions += owned.OnMoveToEntryStarted.Subscribe(
      [this, &owned](const EntryRef& entry) { registry_.Add(*entry, owned.shared_from_this()); });
  subscriptions += owned.OnDragFinished.Subscribe([this, &owned] { Release(owned); });
}

void ItemDragModel::Release(const ItemDragInstanceModel& drag) {
  const auto place = std::ranges::find_if(
      drags_, [&drag](const OwnedDrag& each) { return each.drag.get() == &drag; });
  // Moved out before the erase, so that listeners still receive a living drag.
  Drag released = std::move(place->drag);
  drags_.erase(place);
  if (current_ == released) current_ = nullptr;
  OnDragFinished.Raise(std::move(released));
}

Vec2 ItemDragModel::PointerPosition() const {
  const Vec2 pixel = pointer_.TouchPosition();
  if (!movementArea_) return ScreenToFlight(pixel);
  // Clamped in pixels, before the conversion: in an area from 100 to 500, x = 620 becomes 500.
  // std::clamp needs Left not above Right and Top not above Bottom.
  const Rect area = movementArea_();
  return ScreenToFlight({std::clamp(pixel.x, area.Left(), area.Right()),
                         std::clamp(pixel.y, area.Top(), area.Bottom())});
}
