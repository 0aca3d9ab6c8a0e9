#pragma once

#include <string>

#include "economy/wallets/currency_data.h"
#include "economy/wallets/wallets.h"
#include "toolkit/spare/number.h"

// A wallet for amounts that outgrow every integer. Unlike the others it earns whatever it is given,
// and tells of every spend that fails, a silent one too.
class NumberCurrencyWallet {
 public:
  NumberCurrencyWallet(CurrencyData<Number>& data, CurrencyType type) : data_(data), type_(type) {}

  CurrencyType Type() const { return type_; }
  Number Current() const { return data_.current; }
  Number TotalEarned() const { return data_.totalEarned; }
  std::string ToString() const;

  void Earn(Number value, CurrencyEarnSource source, SourcePosition from = {}, bool silent = false);
  bool CanSpend(const Number& value) const;  // by the digits that the player sees
  [[nodiscard]] bool Spend(Number value, SourcePosition from = {}, bool silent = false);
  [[nodiscard]] bool Undo(Number value, SourcePosition from = {}, bool silent = false);
  void ResetWallet();

  Event<Number> OnChange;
  Event<Number, CurrencyEarnSource, SourcePosition> OnEarn;
  Event<Number, CurrencyEarnSource, SourcePosition> OnEarnSilent;
  Event<Number, SourcePosition> OnSpend;
  Event<Number, SourcePosition> OnSpendSilent;
  Event<Number, SourcePosition> OnUndo;
  Event<Number, SourcePosition> OnUndoSilent;
  Event<Number> OnSpendFail;

 private:
  CurrencyData<Number>& data_;
  const CurrencyType type_;
};
