#pragma once

#include "config/settings.h"
#include "economy/resets/reset_type_container.h"
#include "economy/wallets/absolute_currency.h"
#include "shop/sales/flash_sale_settings.h"
#include "shop/sales/sale_counter.h"
#include "shop/shop_data.h"

class IUserAdOverrideManagerModel;

// Says when the flash sale gets new stock: every few hours, or at once for gems or an ad. The price
// rises each time that it is paid, and comes down again by itself.
class FlashSaleRefresher : public Referable {
 public:
  FlashSaleRefresher(FlashShopData& data, const ISettings<FlashSaleRefreshSettings>& settings,
                     const SaleCounter& counter, const IUserAdOverrideManagerModel& adProfile,
                     ICoroutineRunner& runner, const IDateTimeProvider& clock);

  void Initialize();  // what is due comes within the call, so subscribe first

  TimeSpan RefreshTimeLeft() const { return naturalReset_.TimeLeft(); }
  void ForceRefresh() { naturalReset_.ForceExpireTimer(); }

  DynamicCostType RechargeCostType() const { return costType_; }
  AbsoluteCurrency RefreshCurrencyCost() const;
  // Both throw where new stock is not paid that way.
  [[nodiscard]] bool RefreshByCurrency(CurrencyInfo price);  // that he has seen
  void RefreshByAd();

  int AvailableAdCount() const { return adSettings_.adLimit - data_.adPurchaseCount; }
  TimeSpan AdRechargeTimeLeft() const { return adReset_.TimeLeft(); }
  void ResetAdUses() { adReset_.ForceExpireTimer(); }
  TimeSpan CostResetTimeLeft() const { return currencyReset_.TimeLeft(); }
  void ResetPrice() { currencyReset_.ForceExpireTimer(); }

  Event<> OnRefresh;
  Event<TimeSpan> OnRefreshTimeLeftChanged;
  Event<> OnRechargeCostUpdated;
  Event<int> OnPaidInGems;

 private:
  void UpdateSettings();
  void ChooseAdSettings();
  void EvaluateCostType();
  bool CanPurchaseWithAd() const;
  void RefreshForWatchedAd();
  void Report(DynamicCostType paidWith);

  FlashShopData& data_;  // of the save
  const ISettings<FlashSaleRefreshSettings>& settings_;
  const SaleCounter counter_;
  const IUserAdOverrideManagerModel& adProfile_;
  SaleRefreshAdSettings adSettings_;  // those that hold for this player
  DynamicCostType costType_ = DynamicCostType::Currency;
  ResetTypeContainer naturalReset_;
  ResetTypeContainer currencyReset_;
  ResetTypeContainer adReset_;
  Subscriptions subscriptions_;
};
