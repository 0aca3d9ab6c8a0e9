#pragma once

#include <memory>

#include "base/event.h"
#include "config/settings.h"
#include "orders/kinds/base_order_factory.h"
#include "orders/requirements/requirement_tracker.h"

class OrderItemSelector;
class OrderPrices;
struct OrderConfigSettings;

// Makes generated orders, once the script has come far enough.
class OrderPoolFactory {
 public:
  OrderPoolFactory(const BaseOrderFactory& base, OrderItemSelector& selector,
                   const OrderPrices& prices, const ISettings<OrderConfigSettings>& config,
                   const RequirementTrackerFactory& requirements);

  void Initialize();

  bool CanGenerateOrders() const { return requirement_->IsComplete(); }
  // Absent when no item fits.
  OrderRecord GenerateRandomOrderData(SectionDifficulty section, float minDifficulty,
                                      float maxDifficulty);

  Event<> OnCanGenerateOrdersChanged;

 private:
  const BaseOrderFactory& base_;
  OrderItemSelector& selector_;
  const OrderPrices& prices_;
  const std::unique_ptr<RequirementTracker> requirement_;  // a changed one waits for the next map
  Subscriptions subscriptions_;
};
