/*
 * Declares a factory whose methods are all const and work from what it is given: the base factory,
 * the saved order data, the settings and the requirement trackers.
 */
#pragma once

#include <optional>

#include "config/settings.h"
#include "orders/kinds/base_order_factory.h"

class RequirementTrackerFactory;
struct SpecialOrderCollectionSettings;
struct SpecialOrderSettings;

// Knows which special order comes next, and makes it.
class SpecialOrderFactory {
 public:
  SpecialOrderFactory(const BaseOrderFactory& base, const OrderManagerData& data,
                      const ISettings<SpecialOrderCollectionSettings>& settings,
                      const RequirementTrackerFactory& requirements)
      : base_(base), data_(data), settings_(settings), requirements_(requirements) {}

  std::optional<int> GetPendingSpecialOrderId() const;
  std::optional<OrderDraft> CreateSpecialOrder() const;
  std::optional<OrderSettings> Restore(OrderData& saved) const;
  bool CanRestore(int orderId) const;

 private:
  const SpecialOrderSettings* NextOrder(const SpecialOrderCollectionSettings& all) const;

  // All four are held by reference, so what they refer to must outlive the factory.
  const BaseOrderFactory& base_;
  const OrderManagerData& data_;
  const ISettings<SpecialOrderCollectionSettings>& settings_;
  const RequirementTrackerFactory& requirements_;
};
