/*
 * Ties an amount of one currency to the wallet it belongs to, so that callers can check, spend,
 * earn or undo it without looking for the wallet. Each operation asks the provider for the wallet
 * and forwards the amount, so the object itself stays the same and can be used again.
 */
#pragma once

#include "economy/wallets/wallets.h"
#include "values/currency_info.h"
#include "values/generic_reward_settings.h"

// A price or a payout that knows its wallet.
class AbsoluteCurrency {
 public:
  AbsoluteCurrency(IWalletsProvider& wallets, int value, CurrencyType type, MapId map)
      : info_{value, type, map}, wallets_(&wallets) {}
  AbsoluteCurrency(IWalletsProvider& wallets, const CurrencyInfo& shown)
      : info_(shown), wallets_(&wallets) {}
  AbsoluteCurrency(IWalletsProvider& wallets, const CurrencyRewardSettings& amount)
      : AbsoluteCurrency(wallets, amount.currencyAmount, amount.currencyType, amount.mapId) {}

  int Value() const { return info_.value; }
  CurrencyType Type() const { return info_.type; }
  MapId Map() const { return info_.sourceWalletId; }
  const CurrencyInfo& Info() const { return info_; }  // to show it

  bool CanSpend() const { return Wallet().CanSpend(Value()); }
  [[nodiscard]] bool Spend(SourcePosition from = {}) const { return Wallet().Spend(Value(), from); }
  [[nodiscard]] bool SpendSilent(SourcePosition from = {}) const {
    return Wallet().SpendSilent(Value(), from);
  }
  [[nodiscard]] bool Undo(SourcePosition from = {}) const { return Wallet().Undo(Value(), from); }
  [[nodiscard]] bool UndoSilent(SourcePosition from = {}) const {
    return Wallet().UndoSilent(Value(), from);
  }
  void Earn(CurrencyEarnSource source, SourcePosition from = {}) const {
    Wallet().Earn(Value(), source, from);
  }
  void EarnSilent(CurrencyEarnSource source, SourcePosition from = {}) const {
    Wallet().EarnSilent(Value(), source, from);
  }

  // The provider takes no part in the comparison.
  bool operator==(const AbsoluteCurrency& other) const { return info_ == other.info_; }

 private:
  // Uses the map stored with the amount, not the active one, so a price still finds its own wallet
  // after a change of map.
  ICurrencyWalletModel& Wallet() const { return wallets_->GetWalletByCurrencyId(Map(), Type()); }

  CurrencyInfo info_;
  // A pointer, since a reference member would rule out assignment. The provider must outlive this
  // object.
  IWalletsProvider* wallets_;  // never null
};
