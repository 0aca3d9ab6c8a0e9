/*
 * Joins the state of the connection and of the store into one answer. Changes in either lead to
 * Evaluate, which raises the event only when the joint answer differs from the last.
 */
#include "shop/products/iap_state_provider_model.h"

#include <utility>

#include "shop/purchases/store_listener.h"
#include "toolkit/connection_verifier.h"

void IAPStateProvider::Initialize() {
  subscriptions_ += connection_.OnConnectionStatusChanged.Subscribe([this](bool) { Evaluate(); });
  subscriptions_ += store_.OnInitializationFinished.Subscribe([this] { Evaluate(); });
  // The store may have opened before the subscription, and then no event would tell.
  Evaluate();
}

bool IAPStateProvider::IsAvailable() const {
  return connection_.HasConnection() && store_.Initialized();
}

void IAPStateProvider::Evaluate() {
  const bool isAvailable = IsAvailable();
  if (std::exchange(wasAvailable_, isAvailable) != isAvailable) OnAvailabilityChanged.Raise();
}
