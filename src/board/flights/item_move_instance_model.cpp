/*
 * Computes the place and size of one picture frame by frame. StartMove launches a coroutine that
 * steps along a curve until the time is up or the move is stopped, then raises OnMovementFinished.
 * ChangeRoute starts it again from the current position, and Dispose ends it early.
 */
#include "board/flights/item_move_instance_model.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "toolkit/clocks.h"

void ItemMoveInstanceModel::SetPoints(Vec2 origin, Vec2 destination) {
  position_ = origin_ = origin;
  destination_ = destination;
}

void ItemMoveInstanceModel::StartMove(float seconds) {
  duration_ = seconds;
  routine_.Start(Fly());
}

void ItemMoveInstanceModel::StartMove(Vec2 origin, FlightAnchor destination, float seconds) {
  origin_ = origin;
  anchor_ = std::move(destination);
  StartMove(seconds);
}

void ItemMoveInstanceModel::ChangeRoute(BoardEntryModel& newDestination, float seconds) {
  if (!routine_.IsRunning()) return;
  // With 0.1 of 0.25 s flown, 0.15 s remain; once the time has run out it is 0.
  const float duration = seconds == kTimeLeft ? std::max(duration_ - timer_, 0.0f) : seconds;
  isDestinationChanged_ = true;
  anchor_ = nullptr;  // or it would go on to the old cell
  SetPoints(position_, newDestination.WorldPosition());
  OnRouteChanged.Raise(newDestination);
  // A listener may have disposed of the flight.
  if (!isDisposed_) StartMove(duration);
}

void ItemMoveInstanceModel::FinishMove() {
  isMoveStopped_ = true;
  isMerging_ = false;
  OnMoveStopped.Raise();
}

void ItemMoveInstanceModel::Dispose() {
  if (std::exchange(isDisposed_, true)) return;
  routine_.Dispose();
  OnDisposed.Raise();
}

Routine ItemMoveInstanceModel::Fly() {
  timer_ = 0;
  position_ = origin_;
  OnMovementStarted.Raise();
  co_await FollowPath();
  if (shape_.pauseOnArrival > 0) co_await Seconds(shape_.pauseOnArrival);
  anchor_ = nullptr;
  const Flight self = shared_from_this();  // its owner lets go of it now
  OnMovementFinished.Raise();
}

Routine ItemMoveInstanceModel::FollowPath() {
  do {
    timer_ += time_.DeltaTime();
    // A duration of 0 gives 1 at once and avoids the division.
    MoveTo(timer_ < duration_ ? timer_ / duration_ : 1);
    co_await NextFrame();
  } while (timer_ < duration_ && !isMoveStopped_);
}

void ItemMoveInstanceModel::MoveTo(float share) {
  constexpr float kShortestWay = 0.00001f;
  const Vec2 end = Destination();
  const Vec2 way = end - origin_;
  // A way of no length has no direction to divide out.
  const Vec2 aside = Length(way) > kShortestWay ? Vec2{way.y, -way.x} / Length(way) : Vec2{};
  // On a way of (4, 0) with height 2 the control point is (2, -2) and the curve passes (2, -1)
  // half way.
  const Vec2 control = origin_ + way * 0.5f + aside * shape_.arcHeight;
  position_ =
      share < 1 ? Lerp(Lerp(origin_, control, share), Lerp(control, end, share), share) : end;
  size_ = Lerp(shape_.maxSize, 1, std::abs(2 * share - 1));
}
