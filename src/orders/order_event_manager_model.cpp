/*
 * Gathers what running events add to each open order and hands it to the order model. The
 * connectors sit in one map per kind of extra, by event id. An order's activation refreshes that
 * order; an event that joins or leaves, or a change among the smart reward connectors, refreshes
 * all. Each collection starts from empty extras, so what a departed event gave is simply not
 * gathered again.
 */
#include "orders/order_event_manager_model.h"

#include <utility>

#include "base/log.h"
#include "economy/rewards/existing_rewards.h"
#include "economy/smart_rewards/smart_connector_model.h"
#include "orders/open_orders.h"
#include "orders/supply/order_coordinator_model.h"

// One broken event costs its own extra only.
template <class Connector, class Take>
static void AskAll(const HeldMap<int, Connector>& connectors, const OrderData& order, Take take) {
  // The try sits inside the loop, so after a connector throws, the next event is still asked. An
  // absent answer is skipped.
  connectors.ForEach([&](int eventId, const Connector& connector) {
    try {
      if (auto extra = connector(order)) take(eventId, std::move(*extra));
    } catch (...) {
      LogException(std::current_exception(), "an event's extra for an order");
    }
  });
}

OrderEventManagerModel::OrderEventManagerModel(
    const OpenOrders& open, const OrderCoordinatorModel& coordinator,
    const LiveOpsRewardTrackSmartConnectorModel& smartRewards,
    const IBoardItemSettingsProvider& catalog)
    : open_(open), catalog_(catalog) {
  subscriptions_ +=
      coordinator.OnOrderActivated.Subscribe([this](const auto& order) { Refresh(*order); });
  subscriptions_ += smartRewards.OnConnectorSubscribed.Subscribe([this] { RefreshOrders(); });
  subscriptions_ += smartRewards.OnConnectorUnsubscribed.Subscribe([this] { RefreshOrders(); });
}

OrderEventHold OrderEventManagerModel::SubscribeEventBonusRewardConnector(
    int eventId, OrderEventBonusRewardConnector connector) {
  // Each kind has its own map, so one event can use its id for several kinds without replacing its
  // own connectors.
  return Join(bonuses_, eventId, std::move(connector));
}

OrderEventHold OrderEventManagerModel::SubscribeEventChestRewardConnector(
    int eventId, OrderEventChestRewardConnector connector) {
  return Join(chests_, eventId, std::move(connector));
}

OrderEventHold OrderEventManagerModel::SubscribeBoardEventRewardConnector(
    int eventId, OrderBoardEventRewardConnector connector) {
  return Join(boardEvents_, eventId, std::move(connector));
}

OrderEventHold OrderEventManagerModel::SubscribeCollectionEventRewardConnector(
    int eventId, OrderCollectionEventRewardConnector connector) {
  return Join(collections_, eventId, std::move(connector));
}

bool OrderEventManagerModel::IsAnyEventActive() const {
  return !(bonuses_.empty() && chests_.empty() && boardEvents_.empty() && collections_.empty());
}

void OrderEventManagerModel::RefreshOrders() {
  // Walks a copy of the list, so a change to the open orders during a refresh can't invalidate the
  // loop, and the copied pointers keep the orders alive.
  for (const auto& order : std::vector(open_.list)) Refresh(*order);
  OnOrdersUpdated.Raise();
}

template <class Connector>
OrderEventHold OrderEventManagerModel::Join(HeldMap<int, Connector>& connectors, int eventId,
                                            Connector connector) {
  OrderEventHold hold = connectors.Put(eventId, std::move(connector), [this] { RefreshOrders(); });
  // The connector must be in the map before this, or the refresh would miss it. The callback given
  // to Put covers the leaving.
  RefreshOrders();
  return hold;
}

OrderExtras OrderEventManagerModel::Collect(const OrderData& order) const {
  OrderExtras extras;
  AskAll(bonuses_, order, [&](int, auto reward) { extras.bonusRewards.push_back(reward); });
  extras.bonusRewards = ExistingRewards(std::move(extras.bonusRewards), catalog_);
  AskAll(chests_, order, [&](int, auto chest) { extras.chestRewards.push_back(chest); });
  // Assigned, not appended: if events 4 and 9 answer in that order, the reward and the visuals id
  // of 9 both remain.
  AskAll(boardEvents_, order, [&](int eventId, auto reward) {
    extras.boardEventReward = reward;
    extras.boardEventVisualsId = eventId;
  });
  AskAll(collections_, order,
         [&](int, auto reward) { extras.collectionEventRewards.push_back(reward); });
  return extras;
}

void OrderEventManagerModel::Refresh(OrderModel& order) const {
  // The flag tells whether any event has joined at all, not whether this order got an extra.
  order.TakeExtras(Collect(order.Data()), IsAnyEventActive());
}
