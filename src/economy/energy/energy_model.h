/*
 * Declares the energy of a session: a stock that recharges below its maximum, and refills for gems
 * or ads that get dearer or run out until a reset. Amounts and counts live in the save, which this
 * class changes through a reference, while the cost type, the price override and infinite energy
 * last only as long as the object. The map's unlocks and lessons are handed in anew with each map,
 * before which they are empty.
 */
#pragma once

#include "config/settings.h"
#include "economy/energy/energy.h"
#include "economy/energy/energy_data.h"
#include "economy/energy/energy_settings.h"
#include "economy/resets/reset_type_container.h"

class IAdEventTracker;
class IAdManager;
class IAnalyticsManager;
class ICurrencySpentAnalytics;
class IFeatureUnlockModel;
class IPlaytimeAnalyticsModel;
class ITutorialStepStateProvider;
// Declaring it is enough to pass it by value, as a scoped enum is an int unless told otherwise.
enum class EnergyRecoverySource;

// Lives with the session, so it goes on recharging while another map loads.
class EnergyModel : public IEnergyModel, public Referable {
 public:
  EnergyModel(const ISettings<EnergySettings>& settings, EnergyData& data,
              const IDateTimeProvider& clock, ICoroutineRunner& runner, IWalletsProvider& wallets,
              IAdManager& ads, IAdEventTracker& tracker, IAnalyticsManager& analytics,
              ICurrencySpentAnalytics& spending, IPlaytimeAnalyticsModel& playtime);

  // With each map.
  void UpdateFeatureUnlockModel(const IFeatureUnlockModel& unlocks);
  void UpdateTutorialStepStateProvider(const ITutorialStepStateProvider& lessons);
  void Initialize();

  int CurrentEnergy() const override { return data_.energy; }
  int MaxEnergy() const override;
  TimeSpan RechargeTimeLeft() const override;
  std::shared_ptr<const EnergySettings> Settings() const override { return settings_.Value(); }
  bool UseZidezadePassIncentive() const override { return settings_->useZidezadePassIncentive; }

  [[nodiscard]] bool Consume(int amount = 1) override;
  void Add(int amount, EnergyRestoreSource source) override;
  void RecoverByReward(int amount, bool silent, RewardSource source) override;
  void BoostEnergyTimer(float seconds) override;
  void IncreaseMaximumEnergy(int amount) override;

  bool IsInfiniteEnergyActive() const override { return isInfinite_; }
  void SetInfiniteEnergyActive(bool isActive) override;

  bool IsEnergyBuyEnabled() const override;
  std::optional<DynamicCostType> RechargeCostType() const override {
    const bool takesBoth = costType_ == DynamicCostType::CurrencyOrAd;
    // Any override counts, also one of 0 gems. It turns Ad, or no type yet, into Currency, but
    // leaves CurrencyOrAd so that the ad stays on offer.
    return costOverride_ && !takesBoth ? DynamicCostType::Currency : costType_;
  }
  AbsoluteCurrency RechargeCost() const override;
  EnergyRefill Refill() const override;
  [[nodiscard]] bool RecoverByCurrency(EnergyRefill refill) override;
  void ResetCurrencyCost() override { currencyReset_.ForceExpireTimer(); }
  std::optional<int> RechargeCostOverride() const override { return costOverride_; }
  void SetRechargeCostOverride(std::optional<int> gems) override;

  bool HasAvailableAdUses() const override { return AdsLeft() > 0; }
  int RecoveryAdAmount() const override { return adSettings_.recoveryAdAmount; }
  TimeSpan AdRechargeTimeLeft() const override { return adReset_.TimeLeft(); }
  void RecoverByAd() override;
  void ResetAdCost() override { adReset_.ForceExpireTimer(); }
  void UpdateAdSettings(const EnergyAdSettings& adSettings) override;

  bool WasEnergyTutorialTriggered() const override;
  bool IsEnergyTutorialComplete() const override;

 private:
  bool IsBelowMaximum() const { return CurrentEnergy() < MaxEnergy(); }
  // The amount in the save is written here alone, so listeners hear of each change.
  void SetEnergy(int energy);
  void Obtain(int amount, EnergyRecoverySource reportedAs, EnergyRestoreSource source);

  void StartRecharging();
  static Routine Recharge(EnergyModel& self);
  // Only for when the period is over: with 60 of 120 seconds left it would still pay one.
  void RestoreWhatIsDue();
  void RestartPeriod();

  // In energy_refills.cpp, with the public ones of their kind.
  void ListenToResets();
  // Can be negative, when new settings bring a limit below the number already watched.
  int AdsLeft() const { return adSettings_.adLimit - data_.adPurchaseCount; }
  // Concerns only those who can pay with nothing but ads; CurrencyOrAd still has its gems.
  bool IsOutOfAds() const { return costType_ == DynamicCostType::Ad && !HasAvailableAdUses(); }
  void PayForWatchedAd();
  void ReportRefill(DynamicCostType paidWith);

  // Read at each use, so new values count at once; the ad settings below are a copy and change
  // only through UpdateAdSettings.
  const ISettings<EnergySettings>& settings_;
  EnergyData& data_;  // of the save
  const IDateTimeProvider& clock_;
  IWalletsProvider& wallets_;
  IAdManager& ads_;
  IAdEventTracker& tracker_;
  IAnalyticsManager& analytics_;
  ICurrencySpentAnalytics& spending_;
  IPlaytimeAnalyticsModel& playtime_;
  Ref<const IFeatureUnlockModel> unlocks_;         // of the map
  Ref<const ITutorialStepStateProvider> lessons_;  // of the map

  EnergyAdSettings adSettings_;  // those that hold for this player
  // What the ad settings ask for, or Currency when ads bring nothing or are used up. Empty until
  // UpdateAdSettings.
  std::optional<DynamicCostType> costType_;
  std::optional<int> costOverride_;
  bool isInfinite_ = false;

  ResetTypeContainer currencyReset_;
  ResetTypeContainer adReset_;
  UniqueCoroutine recharge_;  // runs only below the maximum
  // Kept apart from the others because it is replaced with each map.
  Subscription completedLessons_;
  // Declared after the reset timers it listens to, so it is destroyed before them.
  Subscriptions subscriptions_;
};
