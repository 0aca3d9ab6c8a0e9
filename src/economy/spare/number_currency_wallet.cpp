/*
 * Keeps a balance of Number in data it holds by reference, so every change goes straight into the
 * caller's object. Earning and spending alter the data first and raise events after. Undo is a
 * spend with one more event.
 */
#include "economy/spare/number_currency_wallet.h"

#include <algorithm>

std::string NumberCurrencyWallet::ToString() const {
  return "NumberCurrencyWallet Current=" + Current().ToNiceString();
}

void NumberCurrencyWallet::Earn(Number value, CurrencyEarnSource source, SourcePosition from,
                                bool silent) {
  data_.current += value;
  data_.totalEarned += value;
  OnChange.Raise(data_.current);
  (silent ? OnEarnSilent : OnEarn).Raise(value, source, from);
}

bool NumberCurrencyWallet::CanSpend(const Number& value) const {
  return Truncate(Current()) >= Truncate(value);
}

bool NumberCurrencyWallet::Spend(Number value, SourcePosition from, bool silent) {
  // A zero spend succeeds without touching the data or raising an event.
  if (CanSpend(value) && IsApproximatelyZero(value)) return true;
  if (!CanSpend(value) || IsNegative(value)) {
    OnSpendFail.Raise(value - Current());
    return false;
  }
  // CanSpend compares truncated numbers, so value can exceed the balance by a hidden fraction; the
  // clamp then leaves zero, not a negative balance.
  data_.current = std::max(Number::Zero, Current() - value);
  OnChange.Raise(data_.current);
  (silent ? OnSpendSilent : OnSpend).Raise(value, from);
  return true;
}

bool NumberCurrencyWallet::Undo(Number value, SourcePosition from, bool silent) {
  if (!Spend(value, from, silent)) return false;
  (silent ? OnUndoSilent : OnUndo).Raise(value, from);
  return true;
}

void NumberCurrencyWallet::ResetWallet() {
  data_ = {};
  OnChange.Raise(Number::Zero);
}
