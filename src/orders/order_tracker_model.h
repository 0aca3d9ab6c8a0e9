#pragma once

#include <map>
#include <memory>
#include <vector>

#include "base/event.h"
#include "config/settings.h"
#include "orders/order_model.h"

class ActiveBoardChangeNotifier;
class IHapticsManagerModel;
class IItemRemoverManager;
class IRewardManagerModel;
class OrderItemMoveModel;
struct SpecialEffectsConfigSettings;

// Follows the progress of the open orders, and exchanges an order's items for its rewards.
class OrderTrackerModel {
 public:
  OrderTrackerModel(IItemRemoverManager& remover, IRewardManagerModel& rewards,
                    OrderItemMoveModel& flights, IHapticsManagerModel& haptics,
                    const ISettings<SpecialEffectsConfigSettings>& effects,
                    const ActiveBoardChangeNotifier& activeBoard);

  void TrackOrder(const std::shared_ptr<OrderModel>& order);
  void UntrackOrder(OrderModel& order);

  // Looks whether all items are really there, and marks the order as delivered. False: it has
  // counted again, and the order goes on.
  [[nodiscard]] bool TryBeginDelivery(OrderModel& order);
  // Then takes them and pays. False: nothing was taken or paid, and the order goes on.
  [[nodiscard]] bool CompleteOrder(OrderModel& order,
                                   const std::vector<GenericRewardSettings>& payout);

  Event<OrderPtr> OnOrderProgressUpdated;
  Event<OrderPtr> OnOrderProgressCompleted;

 private:
  struct Tracked {
    std::shared_ptr<OrderModel> order;
    Subscription progress;
  };

  void RecountAll();
  void HandleProgress(const OrderPtr& order);
  bool TryRemoveOrderItems(const OrderModel& order);

  IItemRemoverManager& remover_;
  IRewardManagerModel& rewards_;
  OrderItemMoveModel& flights_;
  IHapticsManagerModel& haptics_;
  const ISettings<SpecialEffectsConfigSettings>& effects_;
  std::map<OrderInstanceId, Tracked> tracked_;
  Subscription boardChange_;
};
