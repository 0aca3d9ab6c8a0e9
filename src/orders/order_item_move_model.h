#pragma once

#include <map>

#include "board/flights/item_move_model.h"
#include "orders/order_type.h"

struct OrderFlight {
  OrderInstanceId order;
  Vec2 origin;
  int itemId;
  Flight instance;
};

// The flights of delivered items to the card of their order.
class OrderItemMoveModel : public ItemMoveModel {
 public:
  OrderItemMoveModel(ICoroutineRunner& runner, const ITimeProvider& time);

  void SetInventoryTransform(FlightAnchor storage) { storage_ = std::move(storage); }

  void MoveCollectedItem(Vec2 origin, OrderInstanceId order, int itemId);
  void MoveStorageInventoryItem(OrderInstanceId order, int itemId);
  bool IsMoving(OrderInstanceId order) const;

  Event<OrderFlight> OnInstanceModelCreated;
  // The last item of an order has arrived, in whatever way; never inside the delivery.
  Event<OrderInstanceId> OnMovementComplete;

 private:
  void HandleEnd(const Flight& flight);

  FlightAnchor storage_;
  std::map<Flight, OrderInstanceId> flying_;
  Subscriptions subscriptions_;
};
