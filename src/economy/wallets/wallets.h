#pragma once

#include <optional>

#include "base/event.h"
#include "base/geometry.h"
#include "persistence/map_id.h"
#include "values/currency_type.h"

// Where in the world the picture of a change begins, if anywhere.
using SourcePosition = std::optional<Vec3>;

// The balance of one currency. A silent operation changes the same and differs only in its events:
// nothing flies, and no popup tells what is missing.
class ICurrencyWalletModel {
 public:
  virtual ~ICurrencyWalletModel() = default;

  virtual CurrencyType Type() const = 0;
  virtual int Current() const = 0;
  virtual int TotalEarned() const = 0;

  // Less than 1 changes nothing.
  virtual void Earn(int value, CurrencyEarnSource source, SourcePosition from = {}) = 0;
  virtual void EarnSilent(int value, CurrencyEarnSource source, SourcePosition from = {}) = 0;

  // False: too little, nothing changed. Less than 1 can always be spent and changes nothing.
  virtual bool CanSpend(int value) const = 0;
  [[nodiscard]] virtual bool Spend(int value, SourcePosition from = {}) = 0;
  [[nodiscard]] virtual bool SpendSilent(int value, SourcePosition from = {}) = 0;
  // Takes back what was earned: a spend with one event more.
  [[nodiscard]] virtual bool Undo(int value, SourcePosition from = {}) = 0;
  [[nodiscard]] virtual bool UndoSilent(int value, SourcePosition from = {}) = 0;

  virtual void ResetWallet() = 0;

  Event<int> OnChange;  // the new balance; comes before the others, which tell the difference
  Event<int, CurrencyEarnSource, SourcePosition> OnEarn;
  Event<int, CurrencyEarnSource, SourcePosition> OnEarnSilent;
  Event<int, SourcePosition> OnSpend;
  Event<int, SourcePosition> OnSpendSilent;
  Event<int, SourcePosition> OnUndo;
  Event<int, SourcePosition> OnUndoSilent;
  Event<int> OnSpendFail;  // how much is missing
};

// All wallets of the player: one for gems, and one on each map for every other currency. A wallet
// is made when it is first asked for, and stays as long as the session.
class IWalletsProvider {
 public:
  virtual ~IWalletsProvider() = default;

  virtual ICurrencyWalletModel& GetWalletByCurrencyId(MapId map, CurrencyType type) = 0;
  virtual ICurrencyWalletModel& GetActiveWalletByCurrencyId(CurrencyType type) = 0;

  ICurrencyWalletModel& GetHardCurrencyWallet() {
    return GetActiveWalletByCurrencyId(CurrencyType::Hard);
  }
  ICurrencyWalletModel& GetSoftCurrencyWallet(MapId map) {
    return GetWalletByCurrencyId(map, CurrencyType::Soft);
  }
  ICurrencyWalletModel& GetActiveSoftCurrencyWallet() {
    return GetActiveWalletByCurrencyId(CurrencyType::Soft);
  }
  int CurrentHC() { return GetHardCurrencyWallet().Current(); }

  virtual void HandleGameContextChange(MapId map) = 0;
  Event<> OnActiveWalletsChanged;  // another map is played: ask again for its coins
};
