#pragma once

#include "progress/order_needs.h"

struct OpenOrders;

// Tells the board which of its items the orders want. A delivered order wants nothing.
class BoardEntryQuestCategoryManagerModel : public IOrderNeeds {
 public:
  explicit BoardEntryQuestCategoryManagerModel(const OpenOrders& orders) : orders_(orders) {}

  bool IsItemTracked(int itemId) const override;
  bool IsCompleteOrderItem(int itemId) const override;
  bool IsPartialOrderItem(int itemId) const override;
  bool IsItemTrackedFromOrderInProgress(int itemId) const override;
  MergeOutlook EvaluatePossibleMergeResult(int itemId) const override;
  OrderedSet<int> GetIncompleteActiveOrderItemIds() const override;

 private:
  const OpenOrders& orders_;
};
