#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "base/fields.h"
#include "config/remote_facade.h"
#include "economy/resets/reset_type_container.h"
#include "shop/sales/sale_counter.h"
#include "shop/shop_data.h"
#include "values/currency_info.h"
#include "values/generic_reward_settings.h"

class ITutorialStepStateProvider;

struct DailyItemSaleSettings {
  int id = {};                                 // of the item
  CurrencyRewardSettings currencyReward = {};  // its price; 0: it is a present
  DynamicCostType costType = {};

  bool operator==(const DailyItemSaleSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"id", &DailyItemSaleSettings::id},
             Field{"currencyReward", &DailyItemSaleSettings::currencyReward},
             Field{"costType", &DailyItemSaleSettings::costType});
};

struct DailySaleSettings {
  std::vector<DailyItemSaleSettings> dailySaleItems = {};
  ResetTypeSettings resetSettings = {};

  bool operator==(const DailySaleSettings&) const = default;
  static constexpr auto fields = Fields(Field{"dailySaleItems", &DailySaleSettings::dailySaleItems},
                                        Field{"resetSettings", &DailySaleSettings::resetSettings});
};

using RemoteDailySaleSettings = RemoteFacade<DailySaleSettings, "dailySaleSettings">;

// Sells one piece each of a few things, the same ones every day.
class DailySaleModel : public Referable {
 public:
  DailySaleModel(DailyShopData& data, const ISettings<DailySaleSettings>& settings,
                 const SaleCounter& counter, const ITutorialStepStateProvider& lessons,
                 ICoroutineRunner& runner, const IDateTimeProvider& clock);

  void Initialize();

  std::vector<ItemPurchaseData> SaleItemStock() const;  // without what has left the game since
  TimeSpan RefreshTimeLeft() const { return reset_.TimeLeft(); }
  bool AllItemsPurchased() const;
  bool NoItemsPurchased() const;

  // None: there is no such offer.
  std::optional<CurrencyRewardSettings> GetCurrencyPrice(int itemId) const;
  // For the price that he has seen. False: refused, nothing changed. Throws for what only an ad can
  // buy.
  [[nodiscard]] bool PurchaseByCurrency(int itemId, CurrencyInfo price);
  void PurchaseByAds(int itemId, std::function<void()> onBought = {});

  // For the shop's lesson the first thing in stock costs nothing. None: all is sold out.
  std::optional<int> OverrideFirstItem();
  bool IsOverridenItem(int itemId) const;
  const ItemPurchaseData& OverridenItemData() const { return overridden_->shown; }
  void TryClearOverridenItem();

  Event<> OnDailySaleItemsUpdate;      // all is in stock again, or another price holds
  Event<int, int> OnItemStockChanged;  // the item, and how many are left
  Event<TimeSpan> OnRefreshTimeLeftChanged;

 private:
  struct Override {
    ItemPurchaseData shown;
    DailyItemSaleSettings settings;
  };

  void HandleSettingsUpdated();
  bool IsUpToDate(const ItemPurchaseData& offer) const;
  void Refresh();
  std::optional<DailyItemSaleSettings> GetItemSettings(int itemId) const;
  ItemPurchaseData* FindInStock(int itemId);
  void HandOut(int itemId);

  DailyShopData& data_;  // of the save
  const ISettings<DailySaleSettings>& settings_;
  const SaleCounter counter_;
  const ITutorialStepStateProvider& lessons_;
  std::optional<Override> overridden_;
  ResetTypeContainer reset_;
  Subscriptions subscriptions_;
};
