/*
 * Changes the balance in the save data and tells listeners about it. Earning goes through Put and
 * spending through Take, which write the numbers and raise OnChange; the caller raises its own
 * event afterwards, so its listeners already find the new balance.
 */
#include "economy/wallets/int_currency_wallet.h"

#include <fmt/core.h>

#include "toolkit/saturating_sum.h"

std::string IntCurrencyWallet::ToString() const {
  const char* kind = type_ == CurrencyType::Hard   ? "HardCurrency"
                     : type_ == CurrencyType::Soft ? "SoftCurrency"
                                                   : "Resource";
  return fmt::format("{}WalletModel Current={}", kind, Current());
}

void IntCurrencyWallet::Earn(int value, CurrencyEarnSource source, SourcePosition from) {
  if (Put(value)) OnEarn.Raise(value, source, from);
}

void IntCurrencyWallet::EarnSilent(int value, CurrencyEarnSource source, SourcePosition from) {
  if (Put(value)) OnEarnSilent.Raise(value, source, from);
}

bool IntCurrencyWallet::Spend(int value, SourcePosition from) {
  if (!CanSpend(value)) {
    // A price of 50 with 30 in the wallet reports 20 missing.
    OnSpendFail.Raise(SaturatingSum(value, -Current()));
    return false;
  }
  // A value of 0 gets here, raises nothing and still counts as paid.
  if (Take(value)) OnSpend.Raise(value, from);
  return true;
}

bool IntCurrencyWallet::SpendSilent(int value, SourcePosition from) {
  if (!CanSpend(value)) return false;
  if (Take(value)) OnSpendSilent.Raise(value, from);
  return true;
}

bool IntCurrencyWallet::Undo(int value, SourcePosition from) {
  // Listeners of OnSpend hear an undo as well, before OnUndo.
  if (!Spend(value, from)) return false;
  OnUndo.Raise(value, from);
  return true;
}

bool IntCurrencyWallet::UndoSilent(int value, SourcePosition from) {
  if (!SpendSilent(value, from)) return false;
  OnUndoSilent.Raise(value, from);
  return true;
}

void IntCurrencyWallet::ResetWallet() {
  data_ = {};
  OnChange.Raise(0);
}

bool IntCurrencyWallet::Put(int value) {
  if (value < 1) return false;
  // Both sums stop at the limit of int instead of wrapping, though the earn event still tells the
  // full value.
  data_.current = SaturatingSum(data_.current, value);
  data_.totalEarned = SaturatingSum(data_.totalEarned, value);
  OnChange.Raise(data_.current);
  return true;
}

bool IntCurrencyWallet::Take(int value) {
  if (value < 1) return false;
  data_.current -= value;
  OnChange.Raise(data_.current);
  return true;
}
