#pragma once

#include <functional>

#include "shop/sales/flash_sale_refresher.h"
#include "shop/sales/flash_sale_settings.h"

class ActiveBoardChangeNotifier;
class FlashSaleStockFactory;
class SpecialOrdersNotifierModel;

// Sells a few items of the board that the player could use now. New stock is chosen on the main
// board only: what falls due on the board of an event waits until he is back.
class FlashSaleModel : public Referable {
 public:
  FlashSaleModel(FlashShopData& data, const ISettings<ItemCatalog>& items,
                 const ISettings<FlashSalePricesCatalogSettings>& prices,
                 const FlashSaleStockFactory& stock, FlashSaleRefresher& refresher,
                 const SaleCounter& counter, const ActiveBoardChangeNotifier& boards,
                 const SpecialOrdersNotifierModel& specialOrders, ICoroutineRunner& runner,
                 const IDateTimeProvider& clock);

  void Initialize();  // once board and orders have started

  const std::vector<ItemPurchaseData>& FlashSaleItemStock() const { return data_.saleItemStock; }
  bool IsOfferDefined() const;
  FlashSaleRefresher& Refresher() const { return refresher_; }

  const PurchasableBoardItemSettings& GetItem(int itemId) const;  // throws when none can be sold
  // Null for what is paid by an ad, and for what is not there.
  const CurrencyRewardSettings* GetCurrencyPrice(int itemId) const;

  void MarkItemFamily(int family) { data_.markedItemFamilies.Add(family); }  // until midnight

  // One piece, for the price that he has seen. False: refused, nothing changed.
  [[nodiscard]] bool PurchaseByCurrency(int itemId, CurrencyInfo price);
  // Once it was watched the item comes, also if there is new stock by then.
  void PurchaseByAd(int itemId, std::function<void()> onBought = {});

  Event<> OnFlashSaleItemsUpdated;
  Event<int, int> OnItemStockChanged;  // the item, and how many are left

 private:
  void Restock();
  void UpdateCatalog();
  void EvaluateStockValidity();
  bool IsValid(const ItemPurchaseData& offer) const;
  ItemPurchaseData* Find(int itemId);
  void HandOut(int itemId);

  FlashShopData& data_;  // of the save
  const ISettings<ItemCatalog>& items_;
  const ISettings<FlashSalePricesCatalogSettings>& prices_;
  const FlashSaleStockFactory& stock_;
  FlashSaleRefresher& refresher_;
  const SaleCounter counter_;
  const ActiveBoardChangeNotifier& boards_;
  const SpecialOrdersNotifierModel& specialOrders_;
  PurchasableBoardItems catalog_;
  bool hasPendingForcedRefresh_ = false;
  ResetTypeContainer markedFamilies_;
  Subscriptions subscriptions_;
};
