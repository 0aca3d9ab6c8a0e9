#pragma once

#include <optional>

#include "orders/kinds/base_order_factory.h"

class OrderPrices;

// Makes an order for one item that the player has already.
class ConvenientOrderFactory {
 public:
  ConvenientOrderFactory(const BaseOrderFactory& base, const OrderManagerData& data,
                         const OrderPrices& prices)
      : base_(base), data_(data), prices_(prices) {}

  std::optional<OrderDraft> CreateConvenientOrder(int itemId) const;  // not if it is asked for

 private:
  bool IsAskedFor(int itemId) const;

  const BaseOrderFactory& base_;
  const OrderManagerData& data_;
  const OrderPrices& prices_;
};
