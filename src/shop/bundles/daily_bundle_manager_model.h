#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/ordered_map.h"
#include "config/settings.h"
#include "economy/resets/reset_type_container.h"
#include "shop/bundles/daily_bundle_settings.h"
#include "shop/bundles/shop_bundle_purchase_model.h"
#include "shop/products/iap_state_provider.h"

class IAnalyticsManager;

struct DailyBundleData {
  OrderedMap<int, int> purchasedBundles = {};  // how often since the last reset, by bundle
  ResetTypeData resetTypeData = {};

  bool operator==(const DailyBundleData&) const = default;
  static constexpr auto fields =
      Fields(Field{"purchasedBundles", &DailyBundleData::purchasedBundles},
             Field{"resetTypeData", &DailyBundleData::resetTypeData});
};

// The bundles that the shop always has, each a few times a day.
class DailyBundleManagerModel : public Referable {
 public:
  struct Offer {
    DailyBundleSettings settings;
    std::unique_ptr<ShopBundlePurchaseModel> model;
  };

  DailyBundleManagerModel(DailyBundleData& data,
                          const ISettings<DailyBundleCatalogSettings>& settings,
                          const ISettings<BundlePropertySettings>& products,
                          const StoreCounter& counter, IAnalyticsManager& analytics,
                          ICoroutineRunner& runner, const IDateTimeProvider& clock);

  void Initialize();

  const std::vector<Offer>& DailyBundles() const { return offers_; }  // as they stand in the shop
  bool IsAvailable() const { return counter_.state.IsAvailable(); }
  int GetAvailableAmount(int bundleId) const;  // less than 1: none is left today
  bool IsBundleActive(int bundleId) const { return GetAvailableAmount(bundleId) > 0; }
  TimeSpan RefreshTimeLeft() const { return reset_.TimeLeft(); }

  void InitiatePurchase(const std::string& productId);
  void ForceRefresh() { reset_.ForceExpireTimer(); }

  Event<> OnBundleUpdated;  // others are for sale, or more or fewer of them
  Event<TimeSpan> OnRefreshTimeLeftChanged;

 private:
  void Update();
  void CountOffered();
  void HandlePurchaseComplete(const CompletePurchaseData& purchase);
  const Offer* Find(const std::string& productId) const;

  DailyBundleData& data_;  // of the save
  const ISettings<DailyBundleCatalogSettings>& settings_;
  const ISettings<BundlePropertySettings>& products_;
  const StoreCounter counter_;
  IAnalyticsManager& analytics_;
  std::vector<Offer> offers_;
  ResetTypeContainer reset_;
  Subscriptions subscriptions_;
};
