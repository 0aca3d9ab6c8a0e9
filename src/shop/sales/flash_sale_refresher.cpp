/*
 * Decides when the flash sale gets new stock and what an early refresh costs. A natural timer
 * raises OnRefresh by itself; the player can have one sooner for gems or for a rewarded ad. The
 * numbers of refreshes by currency and by ad lie in the saved data, each with its own timer that
 * sets it back to zero. costType_ holds the payment asked for now and is chosen anew when the
 * settings or the ad profile change and when the ads run out or come back.
 */
#include "shop/sales/flash_sale_refresher.h"

#include <climits>
#include <cmath>

#include "ads/ad_manager.h"
#include "ads/ad_source.h"
#include "ads/user_ad_override.h"
#include "analytics/economy_events.h"
#include "economy/wallets/currency_spent_analytics.h"

FlashSaleRefresher::FlashSaleRefresher(FlashShopData& data,
                                       const ISettings<FlashSaleRefreshSettings>& settings,
                                       const SaleCounter& counter,
                                       const IUserAdOverrideManagerModel& adProfile,
                                       ICoroutineRunner& runner, const IDateTimeProvider& clock)
    : data_(data),
      settings_(settings),
      counter_(counter),
      adProfile_(adProfile),
      naturalReset_(runner, clock, data.saleRefreshData),
      currencyReset_(runner, clock, data.refreshCurrencyResetData),
      adReset_(runner, clock, data.refreshAdResetData) {
  subscriptions_ += naturalReset_.OnResetTimeReached.Subscribe([this] { OnRefresh.Raise(); });
  subscriptions_ += naturalReset_.OnTimeValueChanged.Subscribe(
      [this](TimeSpan left) { OnRefreshTimeLeftChanged.Raise(left); });
  // With the count at 0 the multiplier is raised to the power 0, so the price falls back to its
  // base. Listeners are told after that, as they read the new price.
  subscriptions_ += currencyReset_.OnResetTimeReached.Subscribe([this] {
    data_.currencyRefreshCount = 0;
    OnRechargeCostUpdated.Raise();
  });
  subscriptions_ += adReset_.OnResetTimeReached.Subscribe([this] {
    // Has to be zero before the cost type is chosen, or the ads would still look used up.
    data_.adPurchaseCount = 0;
    EvaluateCostType();
  });
}

void FlashSaleRefresher::Initialize() {
  subscriptions_ += settings_.OnUpdate.Subscribe([this] { UpdateSettings(); });
  subscriptions_ += adProfile_.OnUserAdOverrideUpdated.Subscribe([this] { ChooseAdSettings(); });
  UpdateSettings();
}

void FlashSaleRefresher::UpdateSettings() {
  const auto settings = settings_.Value();
  ChooseAdSettings();
  currencyReset_.UpdateResetTypes(settings->currencyResetSettings);
  // Last, so that a refresh it may set off finds the ad settings and the cost type in place.
  naturalReset_.UpdateResetTypes(settings->naturalResetSettings);
}

void FlashSaleRefresher::ChooseAdSettings() {
  const auto settings = settings_.Value();
  const SaleRefreshAdSettings* chosen =
      adProfile_.GetSaleRefreshAdOverriddenSettings(settings->adQuantitySettings);
  // Copied, so it does not depend on how long the settings live. If nothing is chosen for the
  // player, the defaults hold.
  adSettings_ = chosen ? *chosen : SaleRefreshAdSettings();
  adReset_.UpdateResetTypes(adSettings_.adResetSettings.value_or(ResetTypeSettings()));
  EvaluateCostType();
}

// RefreshByCurrency throws only for Ad and RefreshByAd only for Currency, so any other
// recoveryCostType lets the player pay either way. Once no ad is left it has to be Currency.
void FlashSaleRefresher::EvaluateCostType() {
  costType_ = CanPurchaseWithAd() ? adSettings_.recoveryCostType : DynamicCostType::Currency;
  OnRechargeCostUpdated.Raise();
}

bool FlashSaleRefresher::CanPurchaseWithAd() const {
  constexpr int kUnlimited = -1;
  // A limit of -1 never runs out, so the count is not asked for.
  return adSettings_.adLimit == kUnlimited || AvailableAdCount() > 0;
}

// A half goes to the even number: 10, 15, 22, 34, 51.
AbsoluteCurrency FlashSaleRefresher::RefreshCurrencyCost() const {
  const auto settings = settings_.Value();
  // The number of paid refreshes is the exponent. With a base of 10 and a multiplier of 1.5 the
  // third refresh has count 2: 1.5 * 1.5 = 2.25, times 10 is 22.5, which is rounded to 22.
  const float factor =
      std::pow(settings->costMultiplier, static_cast<float>(data_.currencyRefreshCount));
  const double price =
      std::nearbyint(static_cast<double>(factor * static_cast<float>(settings->currencyCost)));
  // The price grows with each power and may pass the range of int or become infinite as a float.
  // Converting that would be undefined, so it stops at INT_MAX.
  const int gems = price < INT_MAX ? static_cast<int>(price) : INT_MAX;
  return {counter_.wallets, gems, CurrencyType::Hard, MapId::Map0};
}

bool FlashSaleRefresher::RefreshByCurrency(CurrencyInfo price) {
  if (costType_ == DynamicCostType::Ad) {
    throw InvalidOperationError("Trying to refresh flash shop with currency but cost type is Ad.");
  }
  // Nothing is counted or refreshed before the payment succeeds. The cost event below comes after
  // the count has gone up, so listeners read the price of the next refresh.
  if (!AbsoluteCurrency(counter_.wallets, price).Spend()) return false;
  ++data_.currencyRefreshCount;
  currencyReset_.IncreaseResetTime();
  Report(DynamicCostType::Currency);
  counter_.spending.LogPurchase(CurrencySpentSource::FlashSaleRefresh, price.type, price.value);
  ForceRefresh();
  OnRechargeCostUpdated.Raise();
  OnPaidInGems.Raise(price.value);
  return true;
}

void FlashSaleRefresher::RefreshByAd() {
  if (costType_ == DynamicCostType::Currency) {
    throw InvalidOperationError("Trying to refresh flash shop with Ads but cost type is Currency.");
  }
  // The game may be loaded anew while the ad plays.
  counter_.ads.ShowRewardedAd(AdType::Rewarded, AdSource::kFlashSaleRefresh, [self = Ref(this)] {
    if (self) self->RefreshForWatchedAd();
  });
}

void FlashSaleRefresher::RefreshForWatchedAd() {
  ++data_.adPurchaseCount;
  adReset_.IncreaseResetTime();
  ForceRefresh();
  // With ads left, or if the cost type became Currency while the ad played, there is nothing to
  // switch. Otherwise this was the last ad, and costType_ changes before the event so that
  // listeners see the gem price.
  if (costType_ == DynamicCostType::Currency || CanPurchaseWithAd()) return;

  costType_ = DynamicCostType::Currency;
  const float period = adSettings_.adResetSettings.value_or(ResetTypeSettings()).timer;
  EconomyEvents::AdExhausted(counter_.analytics, AdSource::kFlashSaleRefresh, adSettings_.adLimit,
                             period, static_cast<float>(adReset_.TimeLeft().TotalSeconds()));
  OnRechargeCostUpdated.Raise();
  Report(DynamicCostType::Ad);
}

// costType_ is what the next refresh asks for and paidWith what this one was paid with; after the
// last ad they differ, Currency against Ad. Call it once the counts have changed, as the number of
// ads left is reported too.
void FlashSaleRefresher::Report(DynamicCostType paidWith) {
  EconomyEvents::RefreshShop(counter_.analytics, counter_.wallets.CurrentHC(), costType_, paidWith,
                             AvailableAdCount());
}
