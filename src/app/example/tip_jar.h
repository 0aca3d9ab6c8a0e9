/*
 * Sells tips for hard currency and gives a present with the first tip after each midnight reset.
 * Tip() spends through the wallet, writes to the borrowed TipJarData and raises OnChanged. The
 * reset clears the thanks in the same record and raises the same event, so a listener reads the
 * state again in both cases.
 */
#pragma once

#include <utility>

#include "base/fields.h"
#include "config/settings.h"
#include "economy/collect_announcer.h"
#include "economy/resets/reset_type_container.h"
#include "economy/rewards/reward_manager.h"
#include "economy/wallets/wallets.h"
#include "values/generic_reward_settings.h"

struct TipJarSettings {
  int price = {};
  GenericRewardSettings present = {};

  bool operator==(const TipJarSettings&) const = default;
  static constexpr auto fields = Fields(Field{"price", &TipJarSettings::price, AtLeast(0)},
                                        Field{"present", &TipJarSettings::present});
};

struct TipJarData {
  int tips = {};
  bool isThanked = {};  // today
  ResetTypeData day = {};

  bool operator==(const TipJarData&) const = default;
  static constexpr auto fields =
      Fields(Field{"tips", &TipJarData::tips}, Field{"isThanked", &TipJarData::isThanked},
             Field{"day", &TipJarData::day});
};

// Takes gems, and has a present for the first ones of each day.
class TipJar {
 public:
  TipJar(TipJarData& data, const ISettings<TipJarSettings>& settings, IWalletsProvider& wallets,
         IRewardManagerModel& rewards, CollectAnnouncer& flights, ICoroutineRunner& runner,
         const IDateTimeProvider& clock)
      : data_(data),
        settings_(settings),
        gems_(wallets.GetHardCurrencyWallet()),
        rewards_(rewards),
        flights_(flights),
        day_(runner, clock, data.day) {
    newDay_ = day_.OnResetTimeReached.Subscribe([this] {
      data_.isThanked = false;
      OnChanged.Raise();
    });
    // Comes after the subscription, so that a reset raised from here on finds its listener.
    day_.UpdateResetTypes({ResetType::MidnightReset});
  }

  int Tips() const { return data_.tips; }
  bool HasPresent() const { return !data_.isThanked; }
  // False means that the wallet refused the price: no count, present or event follows.
  [[nodiscard]] bool Tip(Vec3 from) {
    if (!gems_.Spend(settings_->price)) return false;
    ++data_.tips;
    // The mark is set before the grant, so a tip made from within it brings no second present.
    if (!std::exchange(data_.isThanked, true)) {
      const GenericRewardSettings present = settings_->present;
      rewards_.GrantReward(present, false, RewardType::Daily, RewardSource::DailyRewards);
      flights_.Collect(from, present, RewardType::Daily);
    }
    OnChanged.Raise();
    return true;
  }

  Event<> OnChanged;

 private:
  TipJarData& data_;
  const ISettings<TipJarSettings>& settings_;
  ICurrencyWalletModel& gems_;
  IRewardManagerModel& rewards_;
  CollectAnnouncer& flights_;
  ResetTypeContainer day_;
  // Declared after day_, so it is dropped first, while the event still exists.
  Subscription newDay_;
};
