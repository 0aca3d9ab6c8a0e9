/*
 * Declares the provider that watches the connection and the store. IsAvailable asks both afresh
 * and works at any time, but changes are reported only after Initialize.
 */
#pragma once

#include "shop/products/iap_state_provider.h"

class IConnectionVerifier;
class IVantorelStoreListener;

class IAPStateProvider : public IIAPStateProvider {
 public:
  IAPStateProvider(const IConnectionVerifier& connection, const IVantorelStoreListener& store)
      : connection_(connection), store_(store) {}

  void Initialize();
  bool IsAvailable() const override;

 private:
  void Evaluate();

  const IConnectionVerifier& connection_;
  const IVantorelStoreListener& store_;
  /* Serves only to notice changes; IsAvailable does not read it. */
  bool wasAvailable_ = false;
  Subscriptions subscriptions_;
};
