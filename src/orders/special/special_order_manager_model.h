#pragma once

#include <memory>
#include <optional>

#include "base/event.h"
#include "orders/order_model.h"

class CompletedOrderTracker;
class ContinuousRequirementTracker;
class IItemRemoverManager;
class IRewardManagerModel;
class OrderCoordinatorModel;
class SpecialOrderFactory;
class SpecialOrdersBadgeModel;
class SpecialOrdersNotifierModel;

// The life of a special order: it waits behind its button; after its first act the player is lent a
// generator; after the delivery and the last act that is gone again, with all that it has made.
class SpecialOrderManagerModel {
 public:
  SpecialOrderManagerModel(OrderManagerData& data, SpecialOrdersNotifierModel& notifier,
                           SpecialOrdersBadgeModel& badge, OrderCoordinatorModel& coordinator,
                           const SpecialOrderFactory& factory, CompletedOrderTracker& completed,
                           const ContinuousRequirementTracker& progress,
                           IItemRemoverManager& remover, IRewardManagerModel& rewards)
      : data_(data),
        notifier_(notifier),
        badge_(badge),
        coordinator_(coordinator),
        factory_(factory),
        completed_(completed),
        progress_(progress),
        remover_(remover),
        rewards_(rewards) {}

  void Initialize();  // before the saved orders are restored

  OrderPtr GetActiveSpecialOrder() const { return active_; }
  std::optional<int> PendingSpecialOrderId() const;
  bool HasPendingSpecialOrder() const { return PendingSpecialOrderId().has_value(); }

  Event<> OnSpecialOrderUpdated;

 private:
  void LookForOrder();
  void HandleActivation(const std::shared_ptr<OrderModel>& order);
  void HandleButtonClick();
  void Announce();
  void LendSource();
  void Finish();

  OrderManagerData& data_;
  SpecialOrdersNotifierModel& notifier_;
  SpecialOrdersBadgeModel& badge_;
  OrderCoordinatorModel& coordinator_;
  const SpecialOrderFactory& factory_;
  CompletedOrderTracker& completed_;
  const ContinuousRequirementTracker& progress_;
  IItemRemoverManager& remover_;
  IRewardManagerModel& rewards_;
  std::shared_ptr<OrderModel> active_;
  Subscriptions subscriptions_;
};
