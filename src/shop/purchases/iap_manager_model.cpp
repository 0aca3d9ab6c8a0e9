/*
 * Opens the store as soon as there is a connection, with one attempt at a time, and stops payments
 * and closes the store when the game reloads.
 */
#include "shop/purchases/iap_manager_model.h"

#include "shop/purchases/iap_fulfillment_model.h"
#include "shop/purchases/store_listener_model.h"
#include "toolkit/connection_verifier.h"
#include "toolkit/reload_source.h"

IAPManager::IAPManager(StoreListener& listener, IAPFulfillmentModel& payments,
                       const ISettings<ProductCatalogSettings>& catalog,
                       const IConnectionVerifier& connection, const IReloadSource& reloads)
    : listener_(listener), payments_(payments), catalog_(catalog), connection_(connection) {
  // Another save may take over, and would lack what is paid out now.
  subscriptions_ += reloads.OnReload.Subscribe([this] {
    // Also ends the listening for connections, which could open the store again.
    subscriptions_.Cancel();
    opening_ = {};
    payments_.StopPaying();
    listener_.Close();
  });
}

void IAPManager::Initialize() {
  subscriptions_ +=
      connection_.OnConnectionStatusChanged.Subscribe([this](bool) { OpenWhenOnline(); });
  // The connection may be there already, and then no event would come.
  OpenWhenOnline();
}

void IAPManager::OpenWhenOnline() {
  const bool isOpening = opening_.IsSet() && !opening_.IsDone();
  if (listener_.Initialized() || isOpening) return;
  if (connection_.HasConnection()) {
    opening_ = Open();
  } else {
    // Offline counts as a try, so that nobody waits for it.
    hasTriedToOpen_ = true;
  }
}

Task<> IAPManager::Open() {
  co_await listener_.Initialize(catalog_.Value());
  hasTriedToOpen_ = true;
}

UIHold IAPManager::HoldPayments() { return payments_.HoldPayments(); }
