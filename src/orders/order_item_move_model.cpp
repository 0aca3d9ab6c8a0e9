/*
 * Tracks which flights are still under way to each order, and tells once when the last has ended.
 * A flight is entered in the map before anybody hears of it, and leaves it a frame after its model
 * is disposed.
 */
#include "orders/order_item_move_model.h"

#include <algorithm>

OrderItemMoveModel::OrderItemMoveModel(ICoroutineRunner& runner, const ITimeProvider& time)
    : ItemMoveModel(runner, time) {
  // The wait for the next frame keeps the end out of the call that started the flight.
  subscriptions_ += OnModelDisposed.Subscribe(
      [this](const Flight& flight) { InNextFrame([this, flight] { HandleEnd(flight); }); });
}

void OrderItemMoveModel::MoveCollectedItem(Vec2 origin, OrderInstanceId order, int itemId) {
  const Flight flight = CreateNewInstanceModel(kOrderFlight);
  flying_[flight] = order;
  // Without a screen to fly the item, the flight ends at once by the same path.
  if (!OnInstanceModelCreated.HasListeners()) return flight->Dispose();
  OnInstanceModelCreated.Raise({order, origin, itemId, flight});
}

void OrderItemMoveModel::MoveStorageInventoryItem(OrderInstanceId order, int itemId) {
  MoveCollectedItem(PlaceOf(storage_), order, itemId);
}

bool OrderItemMoveModel::IsMoving(OrderInstanceId order) const {
  return std::any_of(flying_.begin(), flying_.end(),
                     [&](const auto& flight) { return flight.second == order; });
}

void OrderItemMoveModel::HandleEnd(const Flight& flight) {
  // Taken out first, or IsMoving() would still find this flight.
  const auto ended = flying_.extract(flight);
  if (ended && !IsMoving(ended.mapped())) OnMovementComplete.Raise(ended.mapped());
}
