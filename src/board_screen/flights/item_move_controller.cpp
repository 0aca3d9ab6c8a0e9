/*
 * Flies single pictures to objects on the screen. Fly takes a view from the pool, starts the
 * flight instance and keeps both view and callbacks in a list until the instance is disposed.
 * HandleArrival then reports the landing and plays the farewell, if there is one, and Release
 * gives the view back before it calls onGone. A flight without a target goes through Drop.
 */
#include "board_screen/flights/item_move_controller.h"

#include <utility>

#include "board/flights/flight_space.h"
#include "ui/view/canvas_sorting.h"

void ItemMoveController::Fly(const Flight& instance, TargetFlight flight) {
  if (!flight.target) return Drop(instance, std::move(flight));

  FlyingView view = pool_.Take();
  BoardEntryView& entry = view->Entry();
  entry.SetItemVisual(flight.sprite);
  if (flight.size) entry.UpdateItemSize({*flight.size, *flight.size});
  SetCanvas(view->GetObject(), flight.canvas);

  const Vec2 origin = ScreenToFlight(flight.origin);
  const FlightAnchor target = AnchorAt(*flight.target);
  instance->SetPoints(origin, PlaceOf(target));  // in case the target goes meanwhile
  instance->StartMove(origin, target, flight.seconds);
  view->Follow(instance);
  if (flight.arrivalSize) {
    // Must follow Follow, which resets both scales. The size becomes a scale by the container's
    // width: 80 on a container 160 wide gives 0.5.
    view->ScaleOnTheWay(*flight.arrivalSize / entry.ItemContainer().size.x, flight.seconds);
  }

  const Place shown = shown_.insert(shown_.end(), {std::move(view), std::move(flight)});
  shown->end = instance->OnDisposed.Subscribe([this, shown] { HandleArrival(shown); });
}

// Those who wait subscribe after they have asked, so they hear of it a frame later.
void ItemMoveController::Drop(const Flight& instance, TargetFlight flight) {
  DelayCall(runner_, 0, [self = Ref(this), instance, flight = std::move(flight)] {
    // The controller may have gone in the frame between; then the callbacks are not called.
    if (!self) return;
    instance->Dispose();
    if (flight.onArrived) flight.onArrived();
    if (flight.onGone) flight.onGone();
  });
}

void ItemMoveController::HandleArrival(Place shown) {
  if (shown->flight.onArrived) shown->flight.onArrived();
  if (shown->flight.farewell.empty()) return Release(shown);
  const Ending farewell = shown->view->Entry().Play(shown->flight.farewell);
  shown->end = farewell.OnOver().Subscribe([this, shown] { Release(shown); });
}

void ItemMoveController::Release(Place shown) {
  // Taken out first, because erase destroys the record that holds it. The view is back in the pool
  // by the time the callback runs.
  const std::function<void()> onGone = std::move(shown->flight.onGone);
  shown_.erase(shown);
  if (onGone) onGone();
}
