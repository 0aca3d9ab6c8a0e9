/*
 * Declares the wallet that keeps one currency as whole numbers. It holds no balance of its own:
 * reads and changes go straight to the CurrencyData it was given, and plain and silent operations
 * share Put and Take.
 */
#pragma once

#include <string>

#include "economy/wallets/currency_data.h"
#include "economy/wallets/wallets.h"

// Coins, gems or a resource. Its numbers are those of the save.
class IntCurrencyWallet : public ICurrencyWalletModel {
 public:
  IntCurrencyWallet(CurrencyData<int>& data, CurrencyType type) : data_(data), type_(type) {}

  CurrencyType Type() const override { return type_; }
  int Current() const override { return data_.current; }
  int TotalEarned() const override { return data_.totalEarned; }
  std::string ToString() const;

  void Earn(int value, CurrencyEarnSource source, SourcePosition from = {}) override;
  void EarnSilent(int value, CurrencyEarnSource source, SourcePosition from = {}) override;
  // The first test lets a price of 0 pass even if the balance were negative.
  bool CanSpend(int value) const override { return value <= 0 || value <= Current(); }
  [[nodiscard]] bool Spend(int value, SourcePosition from = {}) override;
  [[nodiscard]] bool SpendSilent(int value, SourcePosition from = {}) override;
  [[nodiscard]] bool Undo(int value, SourcePosition from = {}) override;
  [[nodiscard]] bool UndoSilent(int value, SourcePosition from = {}) override;
  void ResetWallet() override;

 private:
  bool Put(int value);   // false: it is nothing
  bool Take(int value);  // the same

  // A reference, so the data must outlive the wallet.
  CurrencyData<int>& data_;
  const CurrencyType type_;
};
