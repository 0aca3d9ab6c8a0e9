#pragma once

#include "base/event.h"
#include "base/fields.h"
#include "base/ordered_set.h"

struct ItemDiscoveryData {
  OrderedSet<int> discoveredItemIds = {};  // seen on this board, or named by its orders
  OrderedSet<int> unlockedItemIds = {};    // have been free on it

  bool operator==(const ItemDiscoveryData&) const = default;
  static constexpr auto fields =
      Fields(Field{"ids", &ItemDiscoveryData::discoveredItemIds},
             Field{"unlockedItemIds", &ItemDiscoveryData::unlockedItemIds});
};

// Which items the player knows on the loaded board. What appears on its cells is noted by itself;
// orders and paid cobwebs tell theirs.
class IItemDiscoveryTracker {
 public:
  virtual ~IItemDiscoveryTracker() = default;

  virtual bool HasItemBeenDiscovered(int itemId) const = 0;
  virtual bool HasItemBeenUnlocked(int itemId) const = 0;
  virtual bool HasItemFamilyBeenUnlocked(int itemFamily) const = 0;
  virtual const OrderedSet<int>& UnlockedItemIds() const = 0;

  virtual void DiscoverItem(int itemId) = 0;
  virtual void UnlockItem(int itemId) = 0;  // does not discover it

  // Once for each item and board.
  Event<int> OnItemDiscovered;
  Event<int> OnItemUnlocked;
};
