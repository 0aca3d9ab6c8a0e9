#pragma once

#include "base/event.h"
#include "config/settings.h"
#include "orders/order_data.h"

struct RiggedOrderCollectionSettings;
struct RiggedOrderGroupSettings;

// Books the deliveries, and knows which scripted orders and groups are done.
class CompletedOrderTracker {
 public:
  CompletedOrderTracker(OrderManagerData& data,
                        const ISettings<RiggedOrderCollectionSettings>& script)
      : data_(data), script_(script) {}

  void Initialize();  // the script may have changed since the last delivery

  void CompleteOrder(const OrderData& order);
  // Nobody could ever deliver it. It counts as done, so that its group ends and others follow.
  void DropOrder(const OrderData& order);
  void ResetCompletedOrdersInSession() { data_.sessionCompletedOrderCount = 0; }

  int CompletedOrderCount() const { return data_.completedOrderCount; }
  // Those, and a special order from its delivery on: it is booked after its last act.
  int DeliveredOrderCount() const {
    return data_.completedOrderCount + (data_.specialOrdersData.hasNotifiedCompletion ? 1 : 0);
  }
  int CompletedOrdersInSession() const { return data_.sessionCompletedOrderCount; }
  bool IsOrderCompleted(int orderId) const;  // knows scripted and special orders only
  bool IsRiggedGroupCompleted(int groupId) const;
  int GetCompletedOrderCountByRiggedGroup(int groupId) const;

  Event<OrderData> OnOrderCompleted;

 private:
  void MarkAsDone(const OrderData& order);
  void MarkIfDone(const RiggedOrderGroupSettings& group);

  OrderManagerData& data_;
  const ISettings<RiggedOrderCollectionSettings>& script_;
};
