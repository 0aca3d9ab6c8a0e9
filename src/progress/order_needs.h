#pragma once

#include <vector>

#include "base/event.h"
#include "base/ordered_set.h"

// What merging two items would do for the orders.
struct MergeOutlook {
  bool isWanted = false;        // an order still misses the result
  bool completesOrder = false;  // and misses nothing else

  bool operator==(const MergeOutlook&) const = default;
};

// What the open orders want. Its answerer needs nobody, so any constructor may ask for it.
class IOrderNeeds {
 public:
  virtual ~IOrderNeeds() = default;

  virtual bool IsItemTracked(int itemId) const = 0;        // some order asks for it
  virtual bool IsCompleteOrderItem(int itemId) const = 0;  // one that is ready asks for it
  virtual bool IsPartialOrderItem(int itemId) const = 0;   // it is there, but not all of its order
  // An order still misses a higher item of its family.
  virtual bool IsItemTrackedFromOrderInProgress(int itemId) const = 0;
  virtual MergeOutlook EvaluatePossibleMergeResult(int itemId) const = 0;  // of two of these
  virtual OrderedSet<int> GetIncompleteActiveOrderItemIds() const = 0;     // all that is missing

  Event<> OnOrdersUpdated;  // orders have come or gone

  // These tell the items of one order, an id for each piece.
  Event<std::vector<int>> OnOrderProgress;           // they were counted again
  Event<std::vector<int>> OnOrderProgressCompleted;  // after that, when all are there
  Event<std::vector<int>> OnOrderActivated;          // also a restored order, but no special one
  Event<std::vector<int>> OnOrderDeactivated;        // but no special one
};
