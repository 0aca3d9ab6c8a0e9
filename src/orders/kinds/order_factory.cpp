/*
 * Turns order data and settings into live models, by way of a table that maps an order type to its
 * means of creating and restoring. New and saved orders reach their settings by different routes,
 * but all of them meet in CreateInstance, which refuses what cannot be delivered and gives the
 * rest a tracker and an instance id. The table's lambdas keep references to the factories passed
 * in, so those must outlive this object.
 */
#include "orders/kinds/order_factory.h"

#include "base/error.h"
#include "economy/rewards/existing_rewards.h"
#include "orders/completed_order_tracker.h"
#include "orders/item_order_tracker.h"
#include "orders/kinds/convenient_order_factory.h"
#include "orders/kinds/order_pool_factory.h"
#include "orders/kinds/rigged_order_factory.h"
#include "orders/order_model.h"
#include "orders/special/special_order_factory.h"
#include "orders/timed/timed_order_factory.h"

OrderFactory::OrderFactory(const BaseOrderFactory& base, const OrderPoolFactory& pool,
                           RiggedOrderFactory& rigged, const SpecialOrderFactory& special,
                           const ConvenientOrderFactory& convenient, const TimedOrderFactory& timed,
                           const OrderTrackerFactory& trackers,
                           const IBoardItemSettingsProvider& catalog,
                           CompletedOrderTracker& completed)
    : base_(base),
      convenient_(convenient),
      timed_(timed),
      trackers_(trackers),
      catalog_(catalog),
      completed_(completed) {
  const auto restorePriced = [&base](OrderData& saved) { return base.RestorePricedOrder(saved); };
  // With no create, asking TryGenerateNewOrder for this type throws; the same goes for convenient
  // and timed orders, which have methods of their own.
  kinds_[OrderType::OrderPool] = {.restore = restorePriced};
  kinds_[OrderType::ConvenientOrder] = {.restore = restorePriced};
  // The pool is asked again at each creation, so the answer follows its present state.
  kinds_[OrderType::RiggedOrder] = {
      .create = [&rigged, &pool] { return rigged.CreateRiggedOrder(!pool.CanGenerateOrders()); },
      .restore = [&rigged](OrderData& saved) { return rigged.Restore(saved); }};
  kinds_[OrderType::SpecialOrder] = {
      .create = [&special] { return special.CreateSpecialOrder(); },
      .restore = [&special](OrderData& saved) { return special.Restore(saved); }};
  kinds_[OrderType::TimedOrder] = {
      .restore = [&timed](OrderData& saved) { return timed.Restore(saved); }};
}

std::shared_ptr<OrderModel> OrderFactory::TryGenerateNewOrder(OrderType type) {
  if (type == OrderType::None) return nullptr;
  const auto kind = kinds_.find(type);
  if (kind == kinds_.end() || !kind->second.create) throw ArgumentError("orderType");
  // Ends with the first draft that becomes a model, or when the creator has no more. The draft is
  // const, so CreateInstance gets copies and the data is still whole for DropOrder after a
  // refusal.
  while (const std::optional<OrderDraft> draft = kind->second.create()) {
    if (auto order = CreateInstance(draft->data, draft->settings)) return order;
    completed_.DropOrder(draft->data);  // else it would come again for ever
  }
  return nullptr;
}

std::shared_ptr<OrderModel> OrderFactory::TryGenerateNewConvenientOrder(int itemId) {
  const std::optional<OrderDraft> draft = convenient_.CreateConvenientOrder(itemId);
  return draft ? CreateInstance(draft->data, draft->settings) : nullptr;
}

std::shared_ptr<TimedOrderModel> OrderFactory::TryGenerateNewTimedOrder(
    const TimedOrderSettings& settings) {
  // The cast relies on the new record having the type TimedOrder, which sends CreateInstance to
  // timed_. A refused order stays null through the cast.
  return std::static_pointer_cast<TimedOrderModel>(
      CreateInstance(timed_.NewRecord(settings), settings));
}

std::shared_ptr<OrderModel> OrderFactory::TryRestoreOrder(OrderRecord saved) {
  const auto kind = kinds_.find(saved->orderType);
  // Unlike a request for a new order, a saved one of a type outside the table gives null and no
  // exception.
  if (kind == kinds_.end()) return nullptr;
  // This may change the record, for example by filling in its price, so it has to come before the
  // record is moved on.
  std::optional<OrderSettings> settings = kind->second.restore(*saved);
  return settings ? CreateInstance(std::move(saved), std::move(*settings)) : nullptr;
}

std::shared_ptr<OrderModel> OrderFactory::CreateInstance(OrderRecord record,
                                                         OrderSettings settings) {
  if (!base_.CanBeDelivered(record->id, record->itemObjectives)) return nullptr;
  // A reward that does not exist costs the order that reward, not its place.
  settings.rewards = ExistingRewards(std::move(settings.rewards), catalog_);
  // The tracker needs the objectives, so it is made before the record is moved away.
  auto tracker = trackers_.Create(record->itemObjectives);
  // Ids count up from 1 within this factory, and a refused order uses none.
  const OrderInstanceId instanceId{++instances_};
  if (record->orderType == OrderType::TimedOrder) {
    return timed_.CreateInstance(instanceId, std::move(record), std::move(settings),
                                 std::move(tracker));
  }
  return std::make_shared<OrderModel>(instanceId, std::move(record), std::move(settings),
                                      std::move(tracker));
}
