/*
 * Moves one dragged item from the press until it has landed, merged or been stored. Follow waits
 * for the pointer to move, trails it while isDragging_ holds, and then chooses between the storage
 * button and a cell. HandleDragEnd must therefore store the drop before the loop goes on. A flight
 * to a cell ends in Land, and FinishInstance closes the drag once, whoever calls it.
 */
#include "board/input/item_drag_instance_model.h"

#include <algorithm>
#include <utility>

#include "options/game_global_settings.h"
#include "toolkit/clocks.h"
#include "toolkit/small_math.h"

using DragAnimation = GameGlobalSettings::BoardAnimationSettings;

ItemDragInstanceModel::ItemDragInstanceModel(ICoroutineRunner& runner, const ITimeProvider& time,
                                             BoardEntryModel& start, std::function<Vec2()> pointer)
    : ItemMoveInstanceModel(runner, time),
      pointer_(std::move(pointer)),
      pressedAt_(pointer_()),
      drop_{start},
      arrival_(OnMovementFinished.Subscribe([this] { Land(); })) {}

void ItemDragInstanceModel::HandleInventoryAdd(FlightAnchor storageButton) {
  storageButton_ = std::move(storageButton);
}

void ItemDragInstanceModel::HandleDragEnd(const DragEnd& drop, bool isValidMerge) {
  drop_ = drop;
  isDragging_ = false;
  OnDragEnd.Raise({drop.start, drop.end, drop.isValidMovement && isValidMerge, drop.isValidClick});
}

void ItemDragInstanceModel::ChangeRoute(BoardEntryModel& newDestination, float seconds) {
  // Land reports drop_.end, so it has to follow the new route.
  drop_.end = newDestination;
  ItemMoveInstanceModel::ChangeRoute(newDestination, seconds);
}

void ItemDragInstanceModel::FinishInstance() {
  if (std::exchange(isFinished_, true)) return;
  const Flight self = shared_from_this();  // its owner lets go of it now
  isDragging_ = false;
  Dispose();
  OnDragFinished.Raise();
}

Routine ItemDragInstanceModel::Follow() {
  constexpr float kStartThreshold = 0.001f;
  while (isDragging_ && Length(pointer_() - pressedAt_) < kStartThreshold) co_await NextFrame();
  // A tap that never moved ends here, without OnDragStart.
  if (!isDragging_ || !drop_.start->IsDraggable()) {
    FinishInstance();
    co_return;
  }

  isItemMovementStarted_ = true;
  position_ = drop_.start->WorldPosition();
  OnDragStart.Raise(drop_.start);
  while (isDragging_) {
    StepTowardsPointer();
    co_await NextFrame();
  }

  if (storageButton_) {
    // FinishInstance also stops the loop above, and after it there must be no landing.
    co_await FlyIntoStorage();
  } else if (!isFinished_) {
    StartLanding();
  }
}

// A spring that is damped just enough never to swing.
void ItemDragInstanceModel::StepTowardsPointer() {
  constexpr float kSmoothTime = 0.01f;
  // This is 200 per second. At 60 frames a second x is about 3.33 and decay 0.054, so an item at
  // rest 100 units behind is only about 24 behind one frame later.
  constexpr float kOmega = 2 / kSmoothTime;
  const Vec2 target = pointer_();
  const float x = kOmega * time_.DeltaTime();
  const float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
  const Vec2 behind = position_ - target;
  const Vec2 pull = (velocity_ + behind * kOmega) * time_.DeltaTime();
  const Vec2 stillBehind = (behind + pull) * decay;

  // A negative product means that the item has passed the pointer. It is then put right on it and
  // stopped.
  const bool hasOvershot = behind.x * stillBehind.x + behind.y * stillBehind.y < 0;
  position_ = hasOvershot ? target : target + stillBehind;
  velocity_ = hasOvershot ? Vec2{} : (velocity_ - pull * kOmega) * decay;
}

Routine ItemDragInstanceModel::FlyIntoStorage() {
  constexpr float kSeconds = DragAnimation::STORAGE_INVENTORY_MOVE_DURATION;
  OnMovementStarted.Raise();
  const Vec2 from = position_;
  for (timer_ = 0; timer_ < kSeconds;) {
    timer_ += time_.DeltaTime();
    const float share = Hermite(0, 1, std::min(timer_ / kSeconds, 1.0f));
    // The time is capped at 1, so a long last frame does not carry the item past the button. The
    // button's place is asked anew each frame, as it may move.
    position_ = Lerp(from, PlaceOf(*storageButton_, from), share);
    co_await NextFrame();
  }
  if (OnItemAddedToInventory.HasListeners()) {
    OnItemAddedToInventory.Raise();
  } else {
    FinishInstance();
  }
}

void ItemDragInstanceModel::StartLanding() {
  // A refused drop flies home: the start becomes the destination.
  if (!drop_.isValidMovement) drop_.end = drop_.start;
  SetPoints(position_, drop_.end->WorldPosition());
  OnMoveToEntryStarted.Raise(drop_.end);
  StartMove(isMerging_ ? DragAnimation::MERGE_MOVE_TO_ENTRY_DURATION
                       : DragAnimation::MOVE_TO_ENTRY_DURATION);
}

void ItemDragInstanceModel::Land() {
  // With a listener the merge is left open here, and the cell stays awaited until FinishInstance
  // is called from outside.
  if (isMerging_ && OnItemMerged.HasListeners()) {
    OnItemMerged.Raise(drop_.end);
    return;
  }
  Dispose();  // its cell is awaited no longer when the screen looks at it
  if (!isMerging_) OnLateDragEnd.Raise(drop_);
  FinishInstance();
}
