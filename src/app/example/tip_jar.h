#pragma once

#include "base/fields.h"
#include "config/settings.h"
#include "economy/wallets/wallets.h"

struct TipJarSettings {
  int price = {};

  bool operator==(const TipJarSettings&) const = default;
  static constexpr auto fields = Fields(Field{"price", &TipJarSettings::price, AtLeast(1)});
};

struct TipJarData {
  int tips = {};

  bool operator==(const TipJarData&) const = default;
  static constexpr auto fields = Fields(Field{"tips", &TipJarData::tips});
};

// Takes gems, and counts how often.
class TipJar {
 public:
  TipJar(TipJarData& data, const ISettings<TipJarSettings>& settings, IWalletsProvider& wallets)
      : data_(data), settings_(settings), gems_(wallets.GetHardCurrencyWallet()) {}

  int Tips() const { return data_.tips; }
  bool CanTip() const { return gems_.CanSpend(settings_->price); }
  [[nodiscard]] bool Tip() {
    if (!gems_.Spend(settings_->price)) return false;
    OnTipped.Raise(++data_.tips);
    return true;
  }

  Event<int> OnTipped;

 private:
  TipJarData& data_;
  const ISettings<TipJarSettings>& settings_;
  ICurrencyWalletModel& gems_;
};
