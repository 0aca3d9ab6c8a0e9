#pragma once

#include <vector>

// Pieces that orders ask for, an id for each.
struct ItemTally {
  std::vector<int> items;

  int OfItem(int itemId) const;
  int OfFamily(int familyId) const;
  int OfLevel(int level) const;
};

// What the rules look at while the items of a new order are picked.
struct OrderInMaking {
  ItemTally picked;
  ItemTally inUse;        // by generated orders: shown, staged or in a buffer
  ItemTally inAllOrders;  // by those and by all other open orders
};
