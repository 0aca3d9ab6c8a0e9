#pragma once

#include <vector>

#include "base/event.h"
#include "config/settings.h"
#include "orders/choice/item_tally.h"

class IBoardItemFamilyInfoManager;
class IItemDiscoveryTracker;
struct OrderDifficultySectionManagerData;
struct OrderItemInfoData;
struct OrderItemSelectorFilterRuleSettings;
struct OrderItemSelectorSettings;
struct OrderManagerData;

// Which items generated orders may ask for, how often they do, and how far the player has come in
// each family. What is in use is counted from the saved orders, so a dropped one holds nothing.
class OrderItemsInfoManager {
 public:
  OrderItemsInfoManager(const ISettings<OrderItemSelectorSettings>& settings,
                        OrderItemInfoData& data, const OrderManagerData& orders,
                        const OrderDifficultySectionManagerData& sections,
                        IBoardItemFamilyInfoManager& families, IItemDiscoveryTracker& discovery)
      : settings_(settings),
        data_(data),
        orders_(orders),
        sections_(sections),
        families_(families),
        discovery_(discovery) {}

  void Initialize();

  const std::vector<int>& AvailableItems() const { return availableItems_; }  // it only grows
  bool IsOrderItemUnlocked(int itemId,
                           const OrderItemSelectorFilterRuleSettings& gradualUnlock) const;
  int GetItemAbsenceCount(int itemId) const;

  OrderInMaking BeginOrder() const;
  void TrackSelectedItems(const OrderInMaking& order);
  void HandleItemsDelivered(const std::vector<int>& itemIds);

 private:
  void InitializeUnlockedOrderItems();
  void UpdateCollections();
  void RaiseFamilyProgress(int familyId, int level);

  const ISettings<OrderItemSelectorSettings>& settings_;
  OrderItemInfoData& data_;
  const OrderManagerData& orders_;
  const OrderDifficultySectionManagerData& sections_;
  IBoardItemFamilyInfoManager& families_;
  IItemDiscoveryTracker& discovery_;
  std::vector<int> availableItems_;
  Subscriptions subscriptions_;
};
