/*
 * Answers whether an item may be sold, what it pays and whether it is rare, and changes nothing
 * itself. CanSell first rules out whole situations and item states, then asks the board index
 * about generators and their parts. Prices go by level alone, rarity by family and level.
 */
#include "board/sale/sale_rules.h"

#include <algorithm>

#include "board/active_board.h"
#include "board/cells/board_item_model.h"
#include "board/changes/board_entry_indexer.h"
#include "board/sale/item_sale_settings.h"
#include "economy/unlocks/feature_unlocks.h"

SaleRules::SaleRules(const ISettings<ItemSalePriceSettings>& prices,
                     const ISettings<ItemSaleCatalogSettings>& catalog,
                     const BoardEntryIndexer& indexer, const IFeatureUnlockModel& unlocks,
                     const ActiveBoardChangeNotifier& activeBoard)
    : prices_(prices),
      catalog_(catalog),
      indexer_(indexer),
      unlocks_(unlocks),
      activeBoard_(activeBoard) {}

bool SaleRules::CanSell(const BoardItemModel& item) const {
  if (!unlocks_.IsSaleEnabled() || activeBoard_.IsAlt() || !item.IsFree()) return false;
  const PersistentBoardItemData& data = item.PersistentData();
  const BackpackItemData* bag = data.backpackItemData.Get();
  // Its contents would be sold along with the bag.
  if (bag && !bag->items.empty()) return false;
  if (data.manualSource.isBlocked || data.autoSource.isBlocked) return false;  // by a lesson

  const bool isOfGenerator =
      item.IsPotentialManualSource() || item.IsManualSource() || item.IsAutoSource();
  return !isOfGenerator || IsHigherOrEqualSourceLevelOnBoard(item);
}

int SaleRules::GetSaleReward(const BoardItemModel& item) const {
  // Read once, so that the search and the end it is compared with belong to the same list.
  const auto settings = prices_.Value();
  const auto price =
      std::ranges::find(settings->salePrices, item.Level(), &SalePricesSettings::level);
  return price == settings->salePrices.end() ? 0 : price->basePrice;
}

bool SaleRules::IsRareItem(const BoardItemModel& item) const {
  const auto settings = catalog_.Value();
  const auto tag =
      std::ranges::find(settings->rareItems, item.CategoryId(), &RareItemTagSettings::itemCategory);
  return tag != settings->rareItems.end() && item.Level() >= tag->minimumLevel;
}

// Nobody sells the best generator of a family, or its parts before he has one.
bool SaleRules::IsHigherOrEqualSourceLevelOnBoard(const BoardItemModel& item) const {
  const bool isPart = item.IsPotentialManualSource();
  // An item that is both a manual and an automatic source is compared with the manual ones.
  const EntryList& generators = isPart || item.IsManualSource() ? indexer_.ManualSourceEntries()
                                                                : indexer_.AutoSourceEntries();
  // The item itself does not count. Of two generators at level 3 either may go, but then the last
  // one stays; of levels 3 and 4 only the 3 may go. For a part, a generator of any level is
  // enough.
  return std::ranges::any_of(generators, [&](const BoardEntryModel* entry) {
    const BoardItemModel* other = entry->Item();
    return other && other != &item && other->CategoryId() == item.CategoryId() &&
           (isPart || other->Level() >= item.Level());
  });
}
