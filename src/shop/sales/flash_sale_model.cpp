/*
 * Runs a sale whose stock a factory picks out of a catalog of purchasable items. The refresher
 * tells by an event when new stock is due; Restock answers it, or leaves a flag while
 * boards_.IsAlt() holds. A completed special order, or an offer that no longer fits a changed
 * catalog, asks for new stock through the refresher as well. Purchases look the offer up in the
 * saved stock, check it, take the payment or show the ad, and end in HandOut. Initialize connects
 * all this and has to run first.
 */
#include "shop/sales/flash_sale_model.h"

#include <fmt/core.h>

#include <algorithm>
#include <utility>

#include "ads/ad_manager.h"
#include "ads/ad_source.h"
#include "analytics/shop_events.h"
#include "board/active_board.h"
#include "economy/wallets/currency_spent_analytics.h"
#include "orders/special/special_orders_notifier_model.h"
#include "shop/sales/flash_sale_stock_factory.h"

// catalog_ is built here already, so GetItem and the price lookup can work before Initialize. The
// settings, stock factory, refresher and boards are held by reference and must outlive the model.
FlashSaleModel::FlashSaleModel(FlashShopData& data, const ISettings<ItemCatalog>& items,
                               const ISettings<FlashSalePricesCatalogSettings>& prices,
                               const FlashSaleStockFactory& stock, FlashSaleRefresher& refresher,
                               const SaleCounter& counter, const ActiveBoardChangeNotifier& boards,
                               const SpecialOrdersNotifierModel& specialOrders,
                               ICoroutineRunner& runner, const IDateTimeProvider& clock)
    : data_(data),
      items_(items),
      prices_(prices),
      stock_(stock),
      refresher_(refresher),
      counter_(counter),
      boards_(boards),
      specialOrders_(specialOrders),
      catalog_(CreatePurchasableItemsCatalog(*items.Value(), *prices.Value())),
      markedFamilies_(runner, clock, data.markedItemFamilyResetData) {}

void FlashSaleModel::Initialize() {
  subscriptions_ += items_.OnUpdate.Subscribe([this] { UpdateCatalog(); });
  subscriptions_ += prices_.OnUpdate.Subscribe([this] { UpdateCatalog(); });
  subscriptions_ += refresher_.OnRefresh.Subscribe([this] { Restock(); });
  subscriptions_ +=
      specialOrders_.OnSpecialOrderCompleted.Subscribe([this](int) { refresher_.ForceRefresh(); });
  subscriptions_ += boards_.OnChange.Subscribe([this] {
    // IsAlt is tested first, so the flag is left standing while such a board is active and is used
    // up once on the first change to another.
    if (!boards_.IsAlt() && std::exchange(hasPendingForcedRefresh_, false)) Restock();
  });
  subscriptions_ +=
      markedFamilies_.OnResetTimeReached.Subscribe([this] { data_.markedItemFamilies = {}; });
  markedFamilies_.UpdateResetTypes({ResetType::MidnightReset});
  // Only after OnRefresh has its handler, so that a refresh raised while the refresher starts is
  // not lost. The saved stock is checked after that, against the present catalog.
  refresher_.Initialize();
  EvaluateStockValidity();
}

// Sold-out offers remain in the list, so buying everything does not by itself make this false.
bool FlashSaleModel::IsOfferDefined() const {
  return refresher_.RefreshTimeLeft() >= TimeSpan() && !data_.saleItemStock.empty();
}

void FlashSaleModel::Restock() {
  // Several refreshes that fall due meanwhile shrink to one flag, and the old stock stays on sale.
  // A restock that goes through clears the flag.
  hasPendingForcedRefresh_ = boards_.IsAlt();
  if (hasPendingForcedRefresh_) return;
  data_.saleItemStock = stock_.MakeStock(catalog_);
  OnFlashSaleItemsUpdated.Raise();
}

// The catalog is replaced before the check, otherwise the offers would be judged by the old one.
// Do not keep what GetItem or GetCurrencyPrice returned across this call.
void FlashSaleModel::UpdateCatalog() {
  catalog_ = CreatePurchasableItemsCatalog(*items_.Value(), *prices_.Value());
  EvaluateStockValidity();
}

void FlashSaleModel::EvaluateStockValidity() {
  const auto isValid = [this](const ItemPurchaseData& offer) { return IsValid(offer); };
  // One offer that does not fit is enough to ask for entirely new stock; an empty stock passes.
  if (!std::ranges::all_of(data_.saleItemStock, isValid)) refresher_.ForceRefresh();
}

// Compares how an offer is paid, not how much it costs. An ad offer needs an item that admits ads;
// any other needs an item that is not for ads alone and has a price in the offer's currency. A
// price going from 5 to 8 in the same currency keeps the offer valid.
bool FlashSaleModel::IsValid(const ItemPurchaseData& offer) const {
  const PurchasableBoardItemSettings* item = catalog_.Find(offer.id);
  if (!item || !item->purchasable) return false;
  if (offer.costType == DynamicCostType::Ad) return item->purchasable->Admits(DynamicCostType::Ad);
  return item->purchasable->costType != DynamicCostType::Ad && item->PriceIn(offer.currencyType);
}

const PurchasableBoardItemSettings& FlashSaleModel::GetItem(int itemId) const {
  const PurchasableBoardItemSettings* item = catalog_.Find(itemId);
  if (!item) throw ArgumentError(fmt::format("Flash sale item with id  {} not found.", itemId));
  return *item;
}

// The offer settles the currency and the catalog the amount, so a new price shows without new
// stock. A sold-out offer still has its price.
const CurrencyRewardSettings* FlashSaleModel::GetCurrencyPrice(int itemId) const {
  const auto offer = std::ranges::find(data_.saleItemStock, itemId, &ItemPurchaseData::id);
  const PurchasableBoardItemSettings* item = catalog_.Find(itemId);
  if (offer == data_.saleItemStock.end() || offer->costType == DynamicCostType::Ad || !item) {
    return nullptr;
  }
  return item->PriceIn(offer->currencyType);
}

bool FlashSaleModel::PurchaseByCurrency(int itemId, CurrencyInfo price) {
  const ItemPurchaseData* offer = Find(itemId);
  if (!offer || offer->amount < 1 || offer->costType == DynamicCostType::Ad) return false;
  if (!counter_.CanHandOut(itemId)) return false;
  // The last step that can refuse: once it is paid, nothing below returns without handing the item
  // out.
  if (!AbsoluteCurrency(counter_.wallets, price).Spend()) return false;
  ShopEvents::BoughtItem(counter_.analytics, itemId, DynamicCostType::Currency, price.type,
                         price.value == 0);
  HandOut(itemId);
  counter_.spending.LogPurchase(CurrencySpentSource::FlashSale, price.type, price.value);
  return true;
}

void FlashSaleModel::PurchaseByAd(int itemId, std::function<void()> onBought) {
  const ItemPurchaseData* offer = Find(itemId);
  if (!offer || offer->amount < 1 || offer->costType != DynamicCostType::Ad) return;
  if (!counter_.CanHandOut(itemId)) return;
  // The stock may be replaced while the ad plays, so the id is captured and not the offer, and the
  // checks above are not repeated.
  const auto handOut = [self = Ref(this), itemId, onBought = std::move(onBought)] {
    if (!self) return;  // the game was loaded anew while the ad played
    ShopEvents::BoughtItem(self->counter_.analytics, itemId, DynamicCostType::Ad,
                           CurrencyType::Soft, false);
    self->HandOut(itemId);
    if (onBought) onBought();
  };
  counter_.ads.ShowRewardedAd(AdType::Rewarded, AdSource::kFlashSale, handOut);
}

// Finds sold-out offers too, so callers test the amount themselves.
ItemPurchaseData* FlashSaleModel::Find(int itemId) {
  const auto offer = std::ranges::find(data_.saleItemStock, itemId, &ItemPurchaseData::id);
  return offer == data_.saleItemStock.end() ? nullptr : &*offer;
}

void FlashSaleModel::HandOut(int itemId) {
  ItemPurchaseData* offer = Find(itemId);
  // If new stock has come without this item, it is given all the same and no event is raised. If
  // the new stock has it, that piece is used up: amount 1 becomes 0, and listeners get the id with
  // 0.
  const bool isInStock = offer && offer->amount > 0;
  const int left = isInStock ? --offer->amount : 0;
  counter_.HandOut(itemId);
  if (isInStock) OnItemStockChanged.Raise(itemId, left);
}
