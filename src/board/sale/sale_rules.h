#pragma once

#include "config/settings.h"

class ActiveBoardChangeNotifier;
class BoardEntryIndexer;
class BoardItemModel;
class IFeatureUnlockModel;
struct ItemSaleCatalogSettings;
struct ItemSalePriceSettings;

// What may be sold, and for how much.
class SaleRules {
 public:
  SaleRules(const ISettings<ItemSalePriceSettings>& prices,
            const ISettings<ItemSaleCatalogSettings>& catalog, const BoardEntryIndexer& indexer,
            const IFeatureUnlockModel& unlocks, const ActiveBoardChangeNotifier& activeBoard);

  bool CanSell(const BoardItemModel& item) const;
  int GetSaleReward(const BoardItemModel& item) const;  // coins; 0: it can only be thrown away
  bool IsRareItem(const BoardItemModel& item) const;    // the player is asked first

 private:
  bool IsHigherOrEqualSourceLevelOnBoard(const BoardItemModel& item) const;

  const ISettings<ItemSalePriceSettings>& prices_;
  const ISettings<ItemSaleCatalogSettings>& catalog_;
  const BoardEntryIndexer& indexer_;
  const IFeatureUnlockModel& unlocks_;
  const ActiveBoardChangeNotifier& activeBoard_;
};
