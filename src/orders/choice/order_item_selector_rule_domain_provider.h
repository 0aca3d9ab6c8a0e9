/*
 * Measures items for the scoring rules. GetDomain answers each request from the order it is given
 * and from the referenced managers; the only data kept here are the top levels, which follow the
 * catalog.
 */
#pragma once

#include <map>

#include "base/event.h"
#include "orders/choice/order_item_selection_rule_settings.h"

class IBoardItemFamilyInfoManager;
class IBoardItemSettingsProvider;
class OrderItemsInfoManager;
struct ItemTally;
struct OrderInMaking;

// Takes the measures of an item that the selection rules ask for.
class OrderItemSelectorRuleDomainProvider {
 public:
  OrderItemSelectorRuleDomainProvider(const IBoardItemSettingsProvider& catalog,
                                      const IBoardItemFamilyInfoManager& families,
                                      const OrderItemsInfoManager& info);

  // Flags and counts come back as float too, so that a rule can map any measure the same way.
  float GetDomain(OrderItemSelectionRuleDomainType type, int itemId,
                  const OrderInMaking& order) const;

 private:
  void FindTopLevels();
  bool IsSameSource(int firstId, int secondId) const;
  int CountOfSameSource(int itemId, const ItemTally& tally) const;

  const IBoardItemSettingsProvider& catalog_;
  const IBoardItemFamilyInfoManager& families_;
  const OrderItemsInfoManager& info_;
  // Filled by FindTopLevels alone, in the constructor and after each catalog update.
  std::map<int, int> topLevels_;  // by family of the main board
  Subscriptions subscriptions_;
};
