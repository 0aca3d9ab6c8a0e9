#pragma once

#include <vector>

#include "config/settings.h"
#include "shop/sales/flash_sale_settings.h"
#include "shop/sales/item_purchase_data.h"

class BoardEntryIndexer;
class IBoardItemSettingsProvider;
class IItemDiscoveryTracker;
class IOrderManagerModel;
class IRandomProvider;
class SpecialOrderManagerModel;
struct SpecialOrderCollectionSettings;

// Chooses what the flash sale has: things that the open orders ask for, and parts of generators.
// It looks at the orders and cells of the main board, which therefore has to be loaded.
class FlashSaleStockFactory {
 public:
  FlashSaleStockFactory(const ISettings<FlashSaleSettings>& settings,
                        const IOrderManagerModel& orders,
                        const SpecialOrderManagerModel& specialOrders,
                        const ISettings<SpecialOrderCollectionSettings>& specialOrderSettings,
                        const BoardEntryIndexer& board, const IBoardItemSettingsProvider& catalog,
                        const IItemDiscoveryTracker& discovery, IRandomProvider& random)
      : settings_(settings),
        orders_(orders),
        specialOrders_(specialOrders),
        specialOrderSettings_(specialOrderSettings),
        board_(board),
        catalog_(catalog),
        discovery_(discovery),
        random_(random) {}

  // One offer for each slot, in their order. Where nothing fits a slot, it gets anything that has a
  // price.
  std::vector<ItemPurchaseData> MakeStock(const PurchasableBoardItems& items) const;

 private:
  using Candidates = std::vector<const PurchasableBoardItemSettings*>;
  struct Restock;

  OrderedMap<int, int> OfferedSources(
      const PurchasableBoardItems& items) const;  // the tier of each family
  bool IsOfferedAsSource(int family) const;
  std::vector<int> ItemsOfOrders() const;
  Candidates FindFor(const FlashSaleEntrySettings& slot, const Restock& restock) const;
  void LowerLevels(Candidates& candidates, const Restock& restock) const;
  const PurchasableBoardItemSettings* PickFallback(const FlashSaleEntrySettings& slot,
                                                   const Restock& restock) const;
  ItemPurchaseData CreateItemData(const PurchasableBoardItemSettings& item,
                                  const FlashSaleEntrySettings& slot) const;

  const ISettings<FlashSaleSettings>& settings_;
  const IOrderManagerModel& orders_;
  const SpecialOrderManagerModel& specialOrders_;
  const ISettings<SpecialOrderCollectionSettings>& specialOrderSettings_;
  const BoardEntryIndexer& board_;
  const IBoardItemSettingsProvider& catalog_;
  const IItemDiscoveryTracker& discovery_;
  IRandomProvider& random_;
};
