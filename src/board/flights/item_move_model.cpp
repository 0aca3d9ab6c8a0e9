/*
 * Keeps the flights of one model in active_, each next to its subscriptions. The end of a movement
 * disposes the flight, and its disposal leads to Release, which takes it off the list and tells
 * the listeners.
 */
#include "board/flights/item_move_model.h"

#include <algorithm>
#include <utility>

// Each disposal shortens the list through Release, which ends the loop. The copied Flight keeps
// the instance alive while its entry is erased.
void ItemMoveModel::ClearActiveInstances() {
  while (!active_.empty()) Flight(active_.back().flight)->Dispose();
}

Flight ItemMoveModel::CreateNewInstanceModel(FlightShape shape) {
  Flight flight = std::make_shared<ItemMoveInstanceModel>(runner_, time_, shape);
  Own(flight);
  return flight;
}

void ItemMoveModel::Own(const Flight& flight) {
  ItemMoveInstanceModel& owned = *flight;
  Subscriptions& subscriptions = active_.emplace_back(ActiveFlight{flight}).subscriptions;
  subscriptions += owned.OnMovementFinished.Subscribe([&owned] { owned.Dispose(); });
  subscriptions += owned.OnDisposed.Subscribe([this, &owned] { Release(owned); });
}

void ItemMoveModel::InNextFrame(std::function<void()> action) {
  DelayCall(runner_, 0, [self = Ref<ItemMoveModel>(this), action = std::move(action)] {
    if (self) action();
  });
}

void ItemMoveModel::Release(const ItemMoveInstanceModel& flight) {
  const auto place = std::ranges::find_if(
      active_, [&flight](const ActiveFlight& each) { return each.flight.get() == &flight; });
  // Taken out before the erase, so that the listeners still get a living flight.
  Flight released = std::move(place->flight);
  active_.erase(place);
  OnModelDisposed.Raise(std::move(released));
}
