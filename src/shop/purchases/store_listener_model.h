#pragma once

#include <memory>
#include <vector>

#include "shop/products/iap_settings.h"
#include "shop/purchases/store_listener.h"

class IAPLogger;
class IAnalyticsManager;
class IIAPLocalAnalytics;
class IPersistence;
class IWalletsProvider;

class StoreListener : public IVantorelStoreListener {
 public:
  StoreListener(IStoreService& store, IAPLogger& log, IPersistence& persistence,
                IWalletsProvider& wallets, IAnalyticsManager& analytics,
                IIAPLocalAnalytics& counters);

  // Opens the store; what it delivers then has its handler already. False: try again later.
  Task<bool> Initialize(std::shared_ptr<const ProductCatalogSettings> catalog);
  // The session ends. What comes from now on is for the next one.
  void Close();

  bool Initialized() const override { return isInitialized_; }
  const std::vector<StoreProduct>& Products() const { return products_; }
  // As it was when the store opened: prices and contents stay on their cards until the next start.
  const ProductCatalogSettings& Catalog() const { return *catalog_; }
  void InitiatePurchase(const std::string& productId, PurchaseNote note = {}) override;
  void RestorePurchase() override;

  void ReportSuccess(const std::string& productId);
  CompletePurchaseData ConfirmPendingPurchase(const StoreDelivery& delivery);  // tells everybody

 private:
  void AddPayouts(const std::string& productId, PurchaseNote& note) const;
  Task<> AskStore(std::string productId);
  Task<> Restore();
  void HandlePurchaseFailed(const std::string& productId, PurchaseFailureReason reason);
  void Keep(Task<> task);
  struct ReportedProduct Reported(const std::string& productId) const;

  IStoreService& store_;
  IAPLogger& log_;
  IPersistence& persistence_;
  IWalletsProvider& wallets_;
  IAnalyticsManager& analytics_;
  IIAPLocalAnalytics& counters_;
  std::vector<StoreProduct> products_;
  std::shared_ptr<const ProductCatalogSettings> catalog_;
  bool isInitialized_ = false;
  std::vector<Task<>> tasks_;
  Subscription failures_;
};
