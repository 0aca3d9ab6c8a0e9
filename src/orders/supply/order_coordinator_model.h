#pragma once

#include <memory>

#include "base/event.h"
#include "config/settings.h"
#include "orders/order_data.h"

class ActiveBoardChangeNotifier;
class CompletedOrderTracker;
class ContinuousRequirementTracker;
class ConvenientOrderItemTrackerModel;
class OrderDifficultySectionManagerModel;
class OrderFactory;
class OrderItemsInfoManager;
class OrderModel;
class OrderPoolFactory;
class OrderReports;
class TimedOrderModel;
struct OpenOrders;
struct OrderConfigSettings;
struct RiggedOrderCollectionSettings;
struct TimedOrderSettings;

// Decides which orders stand on the bar: the script first, then generated ones, at once up to a
// minimum and with a delay beyond it.
class OrderCoordinatorModel {
 public:
  OrderCoordinatorModel(OrderManagerData& data, OpenOrders& open, OrderFactory& factory,
                        const OrderPoolFactory& pool, OrderDifficultySectionManagerModel& sections,
                        ConvenientOrderItemTrackerModel& convenientItems,
                        CompletedOrderTracker& completed, OrderItemsInfoManager& itemsInfo,
                        const ContinuousRequirementTracker& progress,
                        const ActiveBoardChangeNotifier& activeBoard,
                        const ISettings<OrderConfigSettings>& config,
                        const ISettings<RiggedOrderCollectionSettings>& script,
                        OrderReports& reports);

  void Initialize();

  // Whether there is room or not.
  bool TryGenerateSpecialOrder();
  std::shared_ptr<TimedOrderModel> TryGenerateTimedOrder(const TimedOrderSettings& settings);

  void CompleteOrder(OrderModel& order);  // it leaves the save, but keeps its place on the bar
  void RemoveOrder(OrderModel& order);
  void Sort();

  Event<std::shared_ptr<OrderModel>> OnOrderActivated;  // of any kind, restored ones too
  Event<std::shared_ptr<OrderModel>> OnOrderDeactivated;
  Event<> OnOrderSortingChanged;
  Event<> OnOrdersUpdated;

 private:
  struct Wishes {
    bool staged = false;
    bool scripted = false;
    bool generated = false;
  };

  void RestoreOrders();
  void Place(const std::shared_ptr<OrderModel>& order);
  void Activate(const std::shared_ptr<OrderModel>& order);

  void GenerateRemainingOrders();
  void Fill(Wishes wishes);
  void ShowDueOrders();
  void AddRiggedOrders();
  void AddPoolOrders();
  bool ForceMinimumOfOrders();
  void AddConvenientOrders();

  int MaxVisibleOrders() const;
  bool IsBarFull() const;
  int OrderSlotsAvailable() const;
  bool IsRepeated(const OrderData& order) const;
  void FollowRiggedGroupOf(int orderId);

  OrderManagerData& data_;
  OpenOrders& open_;
  OrderFactory& factory_;
  const OrderPoolFactory& pool_;
  OrderDifficultySectionManagerModel& sections_;
  ConvenientOrderItemTrackerModel& convenientItems_;
  CompletedOrderTracker& completed_;
  OrderItemsInfoManager& itemsInfo_;
  const ContinuousRequirementTracker& progress_;
  const ActiveBoardChangeNotifier& activeBoard_;
  const ISettings<OrderConfigSettings>& config_;
  const ISettings<RiggedOrderCollectionSettings>& script_;
  OrderReports& reports_;
  int currentRiggedGroupId_ = -1;  // the highest that was on the bar since the map was loaded
  bool isFilling_ = false;
  Wishes wishes_;  // that came up while it was
  Subscriptions subscriptions_;
};
