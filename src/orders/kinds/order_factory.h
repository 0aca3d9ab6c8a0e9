#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>

#include "orders/kinds/base_order_factory.h"

class CompletedOrderTracker;
class ConvenientOrderFactory;
class IBoardItemSettingsProvider;
class OrderModel;
class OrderPoolFactory;
class RiggedOrderFactory;
class SpecialOrderFactory;
class TimedOrderFactory;
class TimedOrderModel;
struct OrderTrackerFactory;
struct TimedOrderSettings;

// Makes the models of new and of saved orders. Null: there is none to make, or it could never be
// delivered, for it asks for nothing or for an item that the game does not have.
class OrderFactory {
 public:
  OrderFactory(const BaseOrderFactory& base, const OrderPoolFactory& pool,
               RiggedOrderFactory& rigged, const SpecialOrderFactory& special,
               const ConvenientOrderFactory& convenient, const TimedOrderFactory& timed,
               const OrderTrackerFactory& trackers, const IBoardItemSettingsProvider& catalog,
               CompletedOrderTracker& completed);

  // One that could never be delivered is dropped, and the next one made.
  std::shared_ptr<OrderModel> TryGenerateNewOrder(OrderType type);
  std::shared_ptr<OrderModel> TryGenerateNewConvenientOrder(int itemId);
  std::shared_ptr<TimedOrderModel> TryGenerateNewTimedOrder(const TimedOrderSettings& settings);
  std::shared_ptr<OrderModel> TryRestoreOrder(OrderRecord saved);

 private:
  struct Kind {
    std::function<std::optional<OrderDraft>()> create;  // none where it takes more than the kind
    std::function<std::optional<OrderSettings>(OrderData& saved)> restore;
  };

  std::shared_ptr<OrderModel> CreateInstance(OrderRecord record, OrderSettings settings);

  const BaseOrderFactory& base_;
  const ConvenientOrderFactory& convenient_;
  const TimedOrderFactory& timed_;
  const OrderTrackerFactory& trackers_;
  const IBoardItemSettingsProvider& catalog_;
  CompletedOrderTracker& completed_;
  std::map<OrderType, Kind> kinds_;
  long long instances_ = 0;
};
