/*
 * Keeps the list of items that generated orders may ask for, and two saved records: how many picks
 * each item has been passed over, and the highest level delivered in each family. Initialize fills
 * the list, and each unlocked item has it scanned again. BeginOrder counts what is already asked
 * for, and once the picks are filled in, TrackSelectedItems turns them into new absence counts.
 */
#include "orders/choice/order_items_info_manager.h"

#include <algorithm>

#include "board/discovery/item_discovery_tracker.h"
#include "items/families/family_info.h"
#include "options/game_global_settings.h"
#include "orders/choice/order_item_selector_settings.h"
#include "orders/order_data.h"

using ItemIds = GameGlobalSettings::ItemSettings;

// Repeated ids are kept, because the tally counts them.
static void AddObjectives(const OrderRecords& orders, ItemTally& tally) {
  for (const OrderRecord& order : orders) {
    tally.items.insert(tally.items.end(), order->itemObjectives.begin(),
                       order->itemObjectives.end());
  }
}

void OrderItemsInfoManager::Initialize() {
  InitializeUnlockedOrderItems();
  UpdateCollections();
  subscriptions_ += discovery_.OnItemUnlocked.Subscribe([this](int) { UpdateCollections(); });
}

bool OrderItemsInfoManager::IsOrderItemUnlocked(
    int itemId, const OrderItemSelectorFilterRuleSettings& gradualUnlock) const {
  const int family = ItemIds::GetItemFamily(itemId);
  const int level = ItemIds::GetItemLevel(itemId);
  // A family listed here is exempt from the level check.
  if (gradualUnlock.forbiddenFamilies.Contains(family)) return true;
  if (const int* delivered = data_.highestDeliveredLevelByFamily.Find(family)) {
    // With level 4 delivered, level 5 is open and level 6 is not.
    return level <= *delivered + 1;
  }
  // Reached only while the family has no recorded progress.
  for (const OrderItemSelectorFamilyUnlockSettings& entry : gradualUnlock.familyConfig) {
    if (entry.categoryId == family) return level <= entry.initialLevel;
  }
  return level <= settings_->minimumItemLevel;
}

int OrderItemsInfoManager::GetItemAbsenceCount(int itemId) const {
  const int* count = data_.itemAbsenceCounter.Find(itemId);
  return count ? *count : 0;
}

OrderInMaking OrderItemsInfoManager::BeginOrder() const {
  OrderInMaking order;
  AddObjectives(sections_.stagedDelayedOrders, order.inUse);
  for (const auto& [difficulty, section] : sections_.difficultySections) {
    AddObjectives(section.orderBuffer, order.inUse);
  }
  // Copied before the pool orders are added, since the loop below visits every type, the pool
  // included, and would count them twice.
  order.inAllOrders = order.inUse;
  AddObjectives(orders_.activeOrders.At(OrderType::OrderPool), order.inUse);
  for (const auto& [type, open] : orders_.activeOrders) AddObjectives(open, order.inAllOrders);
  return order;
}

// Each pick makes all the items that nobody asks for a little more overdue.
void OrderItemsInfoManager::TrackSelectedItems(const OrderInMaking& order) {
  ItemTally inUse = order.inUse;
  for (const int picked : order.picked.items) {
    // Added before the loop, so that neither this pick nor an earlier one of the same order gains
    // absence. After two picks both stand at 0, and an idle item has gained 2.
    inUse.items.push_back(picked);
    data_.itemAbsenceCounter[picked] = 0;
    for (const int itemId : availableItems_) {
      if (inUse.OfItem(itemId) == 0) ++data_.itemAbsenceCounter[itemId];
    }
  }
}

void OrderItemsInfoManager::HandleItemsDelivered(const std::vector<int>& itemIds) {
  for (const int itemId : itemIds) {
    RaiseFamilyProgress(ItemIds::GetItemFamily(itemId), ItemIds::GetItemLevel(itemId));
  }
}

void OrderItemsInfoManager::InitializeUnlockedOrderItems() {
  const auto settings = settings_.Value();
  for (const OrderItemSelectorFilterRuleSettings& rule : settings->filterRules) {
    if (rule.type != OrderItemSelectorFilterRuleType::GradualUnlock) continue;
    if (!rule.isEnabled) return;
    for (const OrderItemSelectorFamilyUnlockSettings& entry : rule.familyConfig) {
      // One less than the initial level, because IsOrderItemUnlocked allows one above: 4 is stored
      // as 3 and opens level 4. Higher saved progress stays.
      RaiseFamilyProgress(entry.categoryId, entry.initialLevel - 1);
    }
    return;
  }
}

void OrderItemsInfoManager::UpdateCollections() {
  const auto settings = settings_.Value();
  for (const int itemId : families_.GetAvailableItemsForOrders()) {
    const int level = ItemIds::GetItemLevel(itemId);
    if (level < settings->minimumItemLevel || level > settings->maximumItemLevel) continue;
    // Rescans meet the same items again, and each may be listed only once.
    if (std::count(availableItems_.begin(), availableItems_.end(), itemId) > 0) continue;
    availableItems_.push_back(itemId);
    data_.itemAbsenceCounter.Add(itemId, 0);
  }
}

void OrderItemsInfoManager::RaiseFamilyProgress(int familyId, int level) {
  data_.highestDeliveredLevelByFamily.Add(familyId, level);
  int& highest = data_.highestDeliveredLevelByFamily[familyId];
  highest = std::max(highest, level);
}
