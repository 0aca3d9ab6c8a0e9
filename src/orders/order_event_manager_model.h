#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "base/event.h"
#include "base/held_map.h"
#include "orders/order_model.h"

class IBoardItemSettingsProvider;
class LiveOpsRewardTrackSmartConnectorModel;
class OrderCoordinatorModel;
struct OpenOrders;

// What an event adds to one order; absent: nothing. It is asked again and again, so it only
// answers.
using OrderEventBonusRewardConnector =
    std::function<std::optional<GenericRewardSettings>(const OrderData&)>;
using OrderEventChestRewardConnector =
    std::function<std::optional<OrderChestRewardSettings>(const OrderData&)>;
using OrderBoardEventRewardConnector =
    std::function<std::optional<GenericRewardSettings>(const OrderData&)>;
using OrderCollectionEventRewardConnector =
    std::function<std::optional<GenericRewardSettings>(const OrderData&)>;

// Keeps an event's extras on the orders until it is dropped.
using OrderEventHold = std::shared_ptr<void>;

// Where running events join the orders to add extras to them. All are asked anew when an order
// comes, and for every open order when an event joins or leaves.
class OrderEventManagerModel {
 public:
  OrderEventManagerModel(const OpenOrders& open, const OrderCoordinatorModel& coordinator,
                         const LiveOpsRewardTrackSmartConnectorModel& smartRewards,
                         const IBoardItemSettingsProvider& catalog);

  // By the id of the event; of a board event, by that of its visuals. Of two of one kind with the
  // same id the newer is asked.
  [[nodiscard]] OrderEventHold SubscribeEventBonusRewardConnector(
      int eventId, OrderEventBonusRewardConnector connector);
  [[nodiscard]] OrderEventHold SubscribeEventChestRewardConnector(
      int eventId, OrderEventChestRewardConnector connector);
  // The order shows the last of them, and doesn't pay it: its event does.
  [[nodiscard]] OrderEventHold SubscribeBoardEventRewardConnector(
      int eventId, OrderBoardEventRewardConnector connector);
  [[nodiscard]] OrderEventHold SubscribeCollectionEventRewardConnector(
      int eventId, OrderCollectionEventRewardConnector connector);

  bool IsAnyEventActive() const;
  void RefreshOrders();

  Event<> OnOrdersUpdated;  // all have been asked for all orders

 private:
  template <class Connector>
  OrderEventHold Join(HeldMap<int, Connector>& connectors, int eventId, Connector connector);
  OrderExtras Collect(const OrderData& order) const;
  void Refresh(OrderModel& order) const;

  const OpenOrders& open_;
  const IBoardItemSettingsProvider& catalog_;
  HeldMap<int, OrderEventBonusRewardConnector> bonuses_;
  HeldMap<int, OrderEventChestRewardConnector> chests_;
  HeldMap<int, OrderBoardEventRewardConnector> boardEvents_;
  HeldMap<int, OrderCollectionEventRewardConnector> collections_;
  Subscriptions subscriptions_;
};
