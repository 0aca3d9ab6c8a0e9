/*
 * Sells from a saved list of offers that is rebuilt from the settings at each reset. Refresh fills
 * the list, the purchase methods lower the amount of an offer through HandOut, and a sold-out
 * offer stays listed with amount 0 until the next reset. The price is not saved with the offer: it
 * is looked up in the current settings when asked for, with a free override for the shop lesson
 * lying on top. Settings that no longer fit the list make the timer expire early.
 */
#include "shop/sales/daily_sale_model.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

#include "ads/ad_manager.h"
#include "ads/ad_source.h"
#include "analytics/economy_events.h"
#include "analytics/shop_events.h"
#include "base/error.h"
#include "economy/wallets/absolute_currency.h"
#include "economy/wallets/currency_spent_analytics.h"
#include "progress/tutorial_step_state_provider.h"

static constexpr int kPurchaseAmount = 1;

DailySaleModel::DailySaleModel(DailyShopData& data, const ISettings<DailySaleSettings>& settings,
                               const SaleCounter& counter,
                               const ITutorialStepStateProvider& lessons, ICoroutineRunner& runner,
                               const IDateTimeProvider& clock)
    : data_(data),
      settings_(settings),
      counter_(counter),
      lessons_(lessons),
      reset_(runner, clock, data.saleRefreshData) {
  // Subscribed here and not in Initialize, so that a reset which comes as soon as the reset types
  // are set there already finds its handler.
  subscriptions_ += reset_.OnResetTimeReached.Subscribe([this] { Refresh(); });
  subscriptions_ += reset_.OnTimeValueChanged.Subscribe(
      [this](TimeSpan left) { OnRefreshTimeLeftChanged.Raise(left); });
}

void DailySaleModel::Initialize() {
  subscriptions_ += settings_.OnUpdate.Subscribe([this] { HandleSettingsUpdated(); });
  HandleSettingsUpdated();
}

// Another price holds at once; what is new waits for the next day.
void DailySaleModel::HandleSettingsUpdated() {
  reset_.UpdateResetTypes(settings_->resetSettings);
  const auto isUpToDate = [this](const ItemPurchaseData& offer) { return IsUpToDate(offer); };
  // Looks only at what is listed: one offer that was dropped, or that changed its cost type or
  // currency, expires the timer for the whole stock, while an item new in the settings goes
  // unnoticed here. An empty list passes.
  if (!std::ranges::all_of(data_.saleItemStock, isUpToDate)) reset_.ForceExpireTimer();
}

// A change of the price's amount alone does not count: going from 20 to 30 of the same currency
// keeps the offer, as GetCurrencyPrice reads the amount from the settings anyway.
bool DailySaleModel::IsUpToDate(const ItemPurchaseData& offer) const {
  const auto settings = settings_.Value();
  const auto item =
      std::ranges::find(settings->dailySaleItems, offer.id, &DailyItemSaleSettings::id);
  return item != settings->dailySaleItems.end() && item->costType == offer.costType &&
         item->currencyReward.currencyType == offer.currencyType;
}

// Each offer starts again with one piece, also one that was sold out. Clearing the list makes
// pointers from FindInStock dangle, so none may be held across a reset.
void DailySaleModel::Refresh() {
  data_.saleItemStock.clear();
  const auto settings = settings_.Value();
  for (const DailyItemSaleSettings& item : settings->dailySaleItems) {
    if (!counter_.CanHandOut(item.id)) continue;
    data_.saleItemStock.push_back(
        {item.id, kPurchaseAmount, item.costType, item.currencyReward.currencyType});
  }
  OnDailySaleItemsUpdate.Raise();
}

std::vector<ItemPurchaseData> DailySaleModel::SaleItemStock() const {
  // Filters a copy: an offer that cannot be handed out now stays in the save and shows again if it
  // can be later.
  std::vector<ItemPurchaseData> stock = data_.saleItemStock;
  std::erase_if(stock,
                [&](const ItemPurchaseData& offer) { return !counter_.CanHandOut(offer.id); });
  return stock;
}

// Goes by the saved list, including offers that SaleItemStock hides. An empty list makes both this
// and NoItemsPurchased true.
bool DailySaleModel::AllItemsPurchased() const {
  return std::ranges::all_of(data_.saleItemStock,
                             [](const ItemPurchaseData& offer) { return offer.amount == 0; });
}

bool DailySaleModel::NoItemsPurchased() const {
  return std::ranges::all_of(data_.saleItemStock,
                             [](const ItemPurchaseData& offer) { return offer.amount > 0; });
}

// The lesson's override wins over the settings. The result is a copy, so GetCurrencyPrice may
// change it without touching either.
std::optional<DailyItemSaleSettings> DailySaleModel::GetItemSettings(int itemId) const {
  if (IsOverridenItem(itemId)) return overridden_->settings;
  const auto settings = settings_.Value();
  const auto item = std::ranges::find(settings->dailySaleItems, itemId, &DailyItemSaleSettings::id);
  if (item == settings->dailySaleItems.end()) return {};
  return *item;
}

std::optional<CurrencyRewardSettings> DailySaleModel::GetCurrencyPrice(int itemId) const {
  auto item = GetItemSettings(itemId);
  if (!item) return {};
  // A free item costs 0 whatever amount the settings give; its currency type is kept.
  if (item->costType == DynamicCostType::Free) item->currencyReward.currencyAmount = 0;
  return item->currencyReward;
}

bool DailySaleModel::PurchaseByCurrency(int itemId, CurrencyInfo price) {
  const ItemPurchaseData* offer = FindInStock(itemId);
  const auto item = GetItemSettings(itemId);
  // Unknown, sold-out and withheld items are refused before the cost type is looked at, so a
  // sold-out ad item returns false and does not throw.
  if (!offer || !item || !counter_.CanHandOut(itemId)) return false;
  if (item->costType == DynamicCostType::Ad) {
    throw InvalidOperationError("Trying to purchase daily item with currency but cost type is Ad.");
  }
  // Comes after all other refusals, so that nobody pays for an item that is then withheld.
  if (!AbsoluteCurrency(counter_.wallets, price).Spend()) return false;
  ShopEvents::BoughtDailyItem(counter_.analytics, itemId, DynamicCostType::Currency, price.type,
                              price.value == 0);
  counter_.spending.LogPurchase(CurrencySpentSource::DailySale, price.type, price.value);
  HandOut(itemId);
  return true;
}

void DailySaleModel::PurchaseByAds(int itemId, std::function<void()> onBought) {
  const ItemPurchaseData* offer = FindInStock(itemId);
  const auto item = GetItemSettings(itemId);
  if (!offer || !item || !counter_.CanHandOut(itemId)) return;
  if (item->costType == DynamicCostType::Currency) {
    throw InvalidOperationError(
        "Trying to purchase daily item with ads but cost type is Currency.");
  }
  // Nothing is taken from stock until the ad calls back. By then the list may have been rebuilt,
  // so the closure keeps the id and not the offer pointer, and HandOut searches again.
  const auto handOut = [self = Ref(this), itemId, onBought = std::move(onBought)] {
    constexpr int kMostAds = 1;
    constexpr float kOneDayInSeconds = 86400;
    if (!self) return;  // the game was loaded anew while the ad played
    const SaleCounter& counter = self->counter_;
    ShopEvents::BoughtDailyItem(counter.analytics, itemId, DynamicCostType::Ad, CurrencyType::Soft,
                                false);
    self->HandOut(itemId);
    EconomyEvents::AdExhausted(counter.analytics, AdSource::kDailySale, kMostAds, kOneDayInSeconds,
                               static_cast<float>(self->RefreshTimeLeft().TotalSeconds()));
    if (onBought) onBought();
  };
  counter_.ads.ShowRewardedAd(AdType::Rewarded, AdSource::kDailySale, handOut);
}

// What an ad was watched for comes, also if it has been renewed by then.
void DailySaleModel::HandOut(int itemId) {
  // Null if the item has sold out or left the stock in the meantime: it is still given, but no
  // stock event is raised. The number left is taken now, so the pointer is not read again after
  // counter_.HandOut.
  ItemPurchaseData* offer = FindInStock(itemId);
  const int left = offer ? --offer->amount : 0;
  counter_.HandOut(itemId);
  if (offer) OnItemStockChanged.Raise(itemId, left);
}

// Points into the saved list, so a change through it changes the save. Null stands for unknown and
// for sold out alike.
ItemPurchaseData* DailySaleModel::FindInStock(int itemId) {
  const auto offer = std::ranges::find_if(data_.saleItemStock, [&](const ItemPurchaseData& each) {
    return each.id == itemId && each.amount > 0;
  });
  return offer == data_.saleItemStock.end() ? nullptr : &*offer;
}

// Chooses from the filtered stock: with item 4 sold out and item 9 left, 9 becomes free. The saved
// offer is untouched, and buying still lowers its amount. Because the override costs currency,
// PurchaseByCurrency accepts the item even if the settings ask for an ad.
std::optional<int> DailySaleModel::OverrideFirstItem() {
  const std::vector<ItemPurchaseData> stock = SaleItemStock();
  const auto offer = std::ranges::find_if(stock, [](const auto& each) { return each.amount > 0; });
  if (offer == stock.end()) return {};
  const int itemId = offer->id;
  overridden_ = {{itemId, kPurchaseAmount, DynamicCostType::Currency, CurrencyType::Hard},
                 {itemId, {CurrencyType::Hard, 0}, DynamicCostType::Currency}};
  OnDailySaleItemsUpdate.Raise();
  return itemId;
}

// The override stops counting once the shop step is complete, even if nobody has cleared it, and
// the normal price is found again.
bool DailySaleModel::IsOverridenItem(int itemId) const {
  return overridden_ && overridden_->shown.id == itemId &&
         !lessons_.IsStepComplete(TutorialStepId::Shop);
}

void DailySaleModel::TryClearOverridenItem() {
  // Emptied before the event, so listeners read the normal price. Without an override no event is
  // raised.
  if (!std::exchange(overridden_, {})) return;
  OnDailySaleItemsUpdate.Raise();
}
