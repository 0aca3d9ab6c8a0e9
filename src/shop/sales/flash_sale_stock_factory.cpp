/*
 * Fills the slots of the flash sale one after another from a shrinking list of items that can be
 * paid for. For each slot the items are filtered by the slot's settings, moved to lower levels of
 * their family, and one is drawn at random; if none fits, a fallback is drawn from what is left. A
 * picked item leaves the list, so no item stands in two slots. What the orders want and which
 * generators count is worked out once per restock and shared by all slots.
 */
#include "shop/sales/flash_sale_stock_factory.h"

#include <algorithm>
#include <iterator>

#include "base/log.h"
#include "board/changes/board_entry_indexer.h"
#include "board/discovery/item_discovery_tracker.h"
#include "catalog/board_item_settings_provider.h"
#include "options/game_global_settings.h"
#include "orders/order_manager_model.h"
#include "orders/special/special_order_manager_model.h"
#include "orders/special/special_order_settings.h"
#include "toolkit/random_items.h"

using Ids = GameGlobalSettings::ItemSettings;

// Lives for one MakeStock call. The candidates are pointers into `catalog`, so that map must not
// change meanwhile.
struct FlashSaleStockFactory::Restock {
  const PurchasableBoardItems& catalog;
  const OrderedMap<int, int> sourceTiers;
  const std::vector<int> wanted;  // by the orders
  Candidates left;                // not in a slot yet

  bool IsSource(const PurchasableBoardItemSettings& item) const {
    return sourceTiers.Contains(Ids::GetItemFamily(item.Id()));
  }
};

// Reads `purchasable` unchecked, which holds because MakeStock lets in only items that have it.
static bool FitsCost(const PurchasableBoardItemSettings& item, DynamicCostType slotCost) {
  const bool isEither =
      slotCost == DynamicCostType::CurrencyOrAd || slotCost == DynamicCostType::Free;
  return isEither || item.purchasable->Admits(slotCost);
}

static bool IsForAdsOnly(const PurchasableBoardItemSettings& item) {
  return item.purchasable->costType == DynamicCostType::Ad;
}

std::vector<ItemPurchaseData> FlashSaleStockFactory::MakeStock(
    const PurchasableBoardItems& items) const {
  Restock restock = {items, OfferedSources(items), ItemsOfOrders(), {}};
  for (const auto& [id, item] : items) {
    if (!item.purchasable) continue;
    // An item for ads alone needs no price; the others need at least one, since CreateItemData
    // draws their currency from the list.
    if (IsForAdsOnly(item) || !item.purchasable->price.empty()) restock.left.push_back(&item);
  }
  const auto settings = settings_.Value();
  std::vector<ItemPurchaseData> stock;
  // Slots are looked up by number, so the offers come in slot order even if the settings are
  // unsorted. With entries numbered 1, 9 and 3, number 2 is logged as missing and 9 is never
  // reached.
  for (int number = 1; number <= std::ssize(settings->flashSale); ++number) {
    const auto slot = std::ranges::find(settings->flashSale, number, &FlashSaleEntrySettings::slot);
    if (slot == settings->flashSale.end()) {
      LogError("The flash sale has no slot {}", number);
      continue;
    }
    Candidates candidates = FindFor(*slot, restock);
    LowerLevels(candidates, restock);
    const PurchasableBoardItemSettings* picked = RandomOrDefault(candidates, random_);
    if (!picked) picked = PickFallback(*slot, restock);
    if (!picked) continue;
    std::erase(restock.left, picked);
    stock.push_back(CreateItemData(*picked, *slot));
  }
  return stock;
}

// The first one for sale tells the tier: parts of a generator, which come before it, have none.
OrderedMap<int, int> FlashSaleStockFactory::OfferedSources(
    const PurchasableBoardItems& items) const {
  OrderedMap<int, int> tiers;
  for (const auto& [id, entry] : items) {
    const int family = Ids::GetItemFamily(id);
    if (tiers.Contains(family) || !catalog_.ManualSourcesCategories().contains(family)) continue;
    if (!discovery_.HasItemFamilyBeenUnlocked(family) || !IsOfferedAsSource(family)) continue;
    // Tier 0 matches only those slots that ask for any tier.
    const auto& source = entry.item->manualSource;
    tiers.Add(family, source ? source->tier : 0);
  }
  return tiers;
}

// What the player is only lent for a special order is sold only while he has it.
bool FlashSaleStockFactory::IsOfferedAsSource(int family) const {
  const auto isOfFamily = [family](int itemId) { return Ids::GetItemFamily(itemId) == family; };
  const auto settings = specialOrderSettings_.Value();
  // A family that no special order lends needs no further check.
  if (std::ranges::none_of(settings->orders, isOfFamily, &SpecialOrderSettings::sourceId)) {
    return true;
  }
  const OrderPtr active = specialOrders_.GetActiveSpecialOrder();
  const SpecialOrderSettings* order = active ? settings->FindOrder(active->Id()) : nullptr;
  return order && isOfFamily(order->sourceId) &&
         std::ranges::any_of(board_.ManualSourceEntries(), [&](const BoardEntryModel* entry) {
           return isOfFamily(entry->Item()->Id());
         });
}

std::vector<int> FlashSaleStockFactory::ItemsOfOrders() const {
  constexpr int kLowestLevel = 4;
  std::vector<int> wanted;
  for (const OrderPtr& order : orders_.ActiveOrders()) {
    for (const int itemId : order->ItemObjectives()) {
      // An id may get in twice if two orders ask for it; FindFor only looks whether it is there.
      if (Ids::GetItemLevel(itemId) >= kLowestLevel) wanted.push_back(itemId);
    }
  }
  return wanted;
}

auto FlashSaleStockFactory::FindFor(const FlashSaleEntrySettings& slot,
                                    const Restock& restock) const -> Candidates {
  const auto fits = [&](const PurchasableBoardItemSettings* item) {
    if (!FitsCost(*item, slot.costType)) return false;
    if (slot.currencyType && !item->PriceIn(*slot.currencyType)) return false;
    if (slot.itemCategory == FlashSaleItemCategory::SourceItem && !restock.IsSource(*item)) {
      return false;
    }
    if (slot.itemCategory == FlashSaleItemCategory::QuestItem &&
        std::ranges::count(restock.wanted, item->Id()) == 0) {
      return false;
    }
    const int* tier = restock.sourceTiers.Find(Ids::GetItemFamily(item->Id()));
    // With a tier set, the item's family must be an offered generator of just that tier, also for
    // a QuestItem slot.
    return slot.tier.value_or(0) == 0 || (tier && *tier == slot.tier);
  };
  Candidates candidates;
  std::ranges::copy_if(restock.left, std::back_inserter(candidates), fits);
  return candidates;
}

void FlashSaleStockFactory::LowerLevels(Candidates& candidates, const Restock& restock) const {
  const auto settings = settings_.Value();
  for (const PurchasableBoardItemSettings*& candidate : candidates) {
    const int family = Ids::GetItemFamily(candidate->Id());
    // Parts of generators keep their level.
    if (catalog_.ManualSourcesCategories().contains(family)) continue;
    std::vector<int> familyIds;
    for (const auto& [id, item] : restock.catalog) {
      if (Ids::GetItemFamily(id) == family) familyIds.push_back(id);
    }
    const int lowered = ApplyLevelDowngrade(candidate->Id(), familyIds,
                                            settings->flashSaleOfferLevelSettings, random_);
    const PurchasableBoardItemSettings* item = restock.catalog.Find(lowered);
    // Compares addresses, which works because both point into the same map. An id that the catalog
    // lacks gives null and is never in `left`, so the candidate then stays as it is.
    if (std::ranges::count(restock.left, item) > 0) candidate = item;
  }
}

// Prefers items that have stood on the board, then others that fit the slot's cost, both without
// parts of generators. If there are none, anything left will do, whatever its cost type, so the
// result is null only when nothing is left.
const PurchasableBoardItemSettings* FlashSaleStockFactory::PickFallback(
    const FlashSaleEntrySettings& slot, const Restock& restock) const {
  Candidates drops;
  Candidates known;  // that have stood on the board
  for (const PurchasableBoardItemSettings* item : restock.left) {
    if (!FitsCost(*item, slot.costType) || restock.IsSource(*item)) continue;
    drops.push_back(item);
    if (board_.IdIndexedEntries().Contains(item->Id())) known.push_back(item);
  }
  constexpr const char* kNotFound = "No item found for flash sale entry settings.";
  if (!known.empty()) {
    LogWarning("{} Board item fallback to quest item. Slot: {}", kNotFound, slot.slot);
    return Random(known, random_);
  }
  LogWarning("{} Fallback to {}. Slot: {}", kNotFound, drops.empty() ? "random" : "quest item",
             slot.slot);
  return RandomOrDefault(drops.empty() ? restock.left : drops, random_);
}

ItemPurchaseData FlashSaleStockFactory::CreateItemData(const PurchasableBoardItemSettings& item,
                                                       const FlashSaleEntrySettings& slot) const {
  // The item must admit an ad in any case. If it also takes currency, the slot decides, and a slot
  // for either draws by chance. So a currency item that the fallback put into an ad slot is still
  // sold for currency.
  const bool isPaidByAd =
      item.purchasable->Admits(DynamicCostType::Ad) &&
      (IsForAdsOnly(item) || slot.costType == DynamicCostType::Ad ||
       (slot.costType == DynamicCostType::CurrencyOrAd && random_.Value() > 0.5f));
  if (isPaidByAd) return {item.Id(), slot.amount, DynamicCostType::Ad, CurrencyType::Soft};
  return {item.Id(), slot.amount, DynamicCostType::Currency,
          Random(item.purchasable->price, random_).currencyType};
}
