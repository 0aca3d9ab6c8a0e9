#pragma once

#include "base/event.h"
#include "base/geometry.h"
#include "orders/order_model.h"

// Tells whoever can show it what a chest on an order may hold.
class OrderChestRewardInfoModel {
 public:
  void RequestInfo(const OrderChestRewardSettings& chest, Vec2 position) {
    OnRequestInfo.Raise(chest, position);
  }

  Event<const OrderChestRewardSettings&, Vec2> OnRequestInfo;  // the place of the chest
};
