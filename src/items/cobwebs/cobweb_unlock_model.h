#pragma once

#include "board/cells/board_entry_model.h"
#include "config/settings.h"
#include "items/cobwebs/cobweb_unlock_settings.h"
#include "values/currency_info.h"

class BoardActions;
class BoardGrid;
class IAdManager;
class IAnalyticsManager;
class ICurrencySpentAnalytics;
class IFeatureUnlockModel;
class IItemDiscoveryTracker;
class IWalletsProvider;

// Frees some items from their cobwebs without a merge, for gems or for an ad.
class ICobwebUnlockModel : public Referable {
 public:
  virtual ~ICobwebUnlockModel() = default;

  virtual CobwebCostType GetUnlockCostType(const BoardItemModel& item) const = 0;
  virtual CurrencyInfo GetUnlockCost(const BoardItemModel& item) const = 0;

  // Both throw when the settings do not offer that way for the item.
  // For the price that he has seen. False: refused, nothing changed.
  [[nodiscard]] virtual bool UnlockByCurrency(BoardItemModel& item, CurrencyInfo price) = 0;
  virtual void UnlockByAd(BoardItemModel& item) = 0;

  Event<int> OnItemUnlockedByCurrency;  // its id; after an ad too
};

class CobwebUnlockModel final : public ICobwebUnlockModel {
 public:
  CobwebUnlockModel(const ISettings<CobwebUnlockCatalogSettings>& settings,
                    const IFeatureUnlockModel& unlocks, BoardGrid& grid, BoardActions& actions,
                    IItemDiscoveryTracker& discovery, IWalletsProvider& wallets, IAdManager& ads,
                    IAnalyticsManager& analytics, ICurrencySpentAnalytics& spending);

  CobwebCostType GetUnlockCostType(const BoardItemModel& item) const override;
  CurrencyInfo GetUnlockCost(const BoardItemModel& item) const override;
  [[nodiscard]] bool UnlockByCurrency(BoardItemModel& item, CurrencyInfo price) override;
  void UnlockByAd(BoardItemModel& item) override;

 private:
  CobwebCostType ListedCostType(const BoardItemModel& item) const;
  BoardEntryModel* FindCobweb(ItemUniqueId uniqueId) const;
  void UnlockForAd(ItemUniqueId uniqueId);
  void Unlock(BoardEntryModel& entry, CurrencyType paidWith, int amount);

  const ISettings<CobwebUnlockCatalogSettings>& settings_;
  const IFeatureUnlockModel& unlocks_;
  BoardGrid& grid_;
  BoardActions& actions_;
  IItemDiscoveryTracker& discovery_;
  IWalletsProvider& wallets_;
  IAdManager& ads_;
  IAnalyticsManager& analytics_;
  ICurrencySpentAnalytics& spending_;
};
