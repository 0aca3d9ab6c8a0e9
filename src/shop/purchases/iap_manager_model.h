#pragma once

#include "base/event.h"
#include "base/task.h"
#include "config/settings.h"
#include "shop/products/iap_settings.h"
#include "shop/purchases/iap_manager.h"

class IAPFulfillmentModel;
class IConnectionVerifier;
class IReloadSource;
class StoreListener;

class IAPManager : public IIAPManager {
 public:
  IAPManager(StoreListener& listener, IAPFulfillmentModel& payments,
             const ISettings<ProductCatalogSettings>& catalog,
             const IConnectionVerifier& connection, const IReloadSource& reloads);

  void Initialize();  // opens the store; if that fails, again with the next connection
  bool HasTriedToOpen() const {
    return hasTriedToOpen_;
  }  // until then nobody can buy, or knows why
  UIHold HoldPayments() override;

 private:
  void OpenWhenOnline();
  Task<> Open();

  StoreListener& listener_;
  IAPFulfillmentModel& payments_;
  const ISettings<ProductCatalogSettings>& catalog_;
  const IConnectionVerifier& connection_;
  bool hasTriedToOpen_ = false;
  Task<> opening_;
  Subscriptions subscriptions_;
};
