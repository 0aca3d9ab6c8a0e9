/*
 * Works out its answers from three public sets of item ids, without any orders behind them.
 */
#pragma once

#include "progress/order_needs.h"

// Orders that want what the test says, and nothing at first. The test raises the events.
class FakeOrderNeeds final : public IOrderNeeds {
 public:
  OrderedSet<int> missing;
  OrderedSet<int> partial;
  OrderedSet<int> complete;

  bool IsItemTracked(int id) const override {
    return missing.Contains(id) || partial.Contains(id) || complete.Contains(id);
  }
  bool IsCompleteOrderItem(int id) const override { return complete.Contains(id); }
  bool IsPartialOrderItem(int id) const override { return partial.Contains(id); }
  bool IsItemTrackedFromOrderInProgress(int id) const override {
    for (const int wanted : missing) {
      // Ids with the same thousands are one family: with 2005 missing, 2003 counts, but 2005 and
      // 1004 do not.
      if (wanted / 1000 == id / 1000 && id < wanted) return true;
    }
    return false;
  }
  MergeOutlook EvaluatePossibleMergeResult(int id) const override {
    const bool isWanted = missing.Contains(id + 1);
    // The result of a merge is the next id, and it completes the order when nothing else is
    // missing.
    return {isWanted, isWanted && missing.size() == 1};
  }
  OrderedSet<int> GetIncompleteActiveOrderItemIds() const override { return missing; }
};
