#pragma once

#include <memory>
#include <vector>

#include "orders/order_model.h"

// The orders on the bar, in their order; delivered ones too, until they have left. Many read it,
// only the coordinator changes it.
struct OpenOrders {
  std::vector<std::shared_ptr<OrderModel>> list;
};
