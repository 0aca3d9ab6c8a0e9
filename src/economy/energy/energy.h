#pragma once

#include <memory>
#include <optional>

#include "base/date_time.h"
#include "base/enum_names.h"
#include "base/event.h"
#include "economy/wallets/absolute_currency.h"

struct EnergyAdSettings;
struct EnergySettings;

// Why energy was added.
enum class EnergyRestoreSource {
  Passive,
  ActiveItem,
  ActiveCurrency,
  ActiveAds,
  ActiveInstant,
  ActiveReward
};
template <>
struct EnumNames<EnergyRestoreSource> {
  static constexpr EnumName all[] = {{"Passive", EnergyRestoreSource::Passive},
                                     {"ActiveItem", EnergyRestoreSource::ActiveItem},
                                     {"ActiveCurrency", EnergyRestoreSource::ActiveCurrency},
                                     {"ActiveAds", EnergyRestoreSource::ActiveAds},
                                     {"ActiveInstant", EnergyRestoreSource::ActiveInstant},
                                     {"ActiveReward", EnergyRestoreSource::ActiveReward}};
};

// So much energy for so many gems, as a button offers it.
struct EnergyRefill {
  int energy = 0;
  CurrencyInfo price = {};
};

// The player's energy, the same on all maps. It comes back by itself up to the maximum; rewards and
// refills go beyond it.
class IEnergyModel {
 public:
  virtual ~IEnergyModel() = default;

  virtual int CurrentEnergy() const = 0;
  virtual int MaxEnergy() const = 0;
  virtual TimeSpan RechargeTimeLeft() const = 0;  // until the next one; only below the maximum
  virtual std::shared_ptr<const EnergySettings> Settings() const = 0;
  virtual bool UseZidezadePassIncentive() const = 0;

  [[nodiscard]] virtual bool Consume(int amount = 1) = 0;  // false: too little, nothing changed
  virtual void Add(int amount, EnergyRestoreSource source) = 0;
  virtual void RecoverByReward(int amount, bool silent, RewardSource source) = 0;
  virtual void BoostEnergyTimer(float seconds) = 0;
  virtual void IncreaseMaximumEnergy(int amount) = 0;  // and fills up

  // While it is on, Consume takes nothing.
  virtual bool IsInfiniteEnergyActive() const = 0;
  virtual void SetInfiniteEnergyActive(bool isActive) = 0;

  // Refills. Both kinds throw when the cost type, or the limit of ads, rules them out.
  virtual bool IsEnergyBuyEnabled() const = 0;  // unlocked, and the shown board offers it
  virtual std::optional<DynamicCostType> RechargeCostType() const = 0;  // none before the first map
  virtual AbsoluteCurrency RechargeCost() const = 0;
  virtual EnergyRefill Refill() const = 0;
  // One that he has seen. False: too few gems, nothing changed.
  [[nodiscard]] virtual bool RecoverByCurrency(EnergyRefill refill) = 0;
  virtual void ResetCurrencyCost() = 0;
  virtual std::optional<int> RechargeCostOverride() const = 0;
  // While it has a price, energy can be had for it, whatever it costs otherwise.
  virtual void SetRechargeCostOverride(std::optional<int> gems) = 0;

  virtual bool HasAvailableAdUses() const = 0;
  virtual int RecoveryAdAmount() const = 0;
  virtual TimeSpan AdRechargeTimeLeft() const = 0;
  virtual void RecoverByAd() = 0;  // pays when the ad has been watched
  virtual void ResetAdCost() = 0;
  virtual void UpdateAdSettings(const EnergyAdSettings& adSettings) = 0;  // until the next map

  virtual bool WasEnergyTutorialTriggered() const = 0;
  virtual bool IsEnergyTutorialComplete() const = 0;
  void RaiseEnergyRecoveryClosed() const { OnRecoveryPopupClosed.Raise(); }

  Event<> OnEnergyInitialized;      // with each map
  Event<int> OnEnergyValueChanged;  // the new amount
  Event<> OnEnergyConsumed;
  Event<> OnEnergyDepleted;  // Consume was refused
  Event<EnergyRestoreSource> OnEnergyRestored;
  Event<TimeSpan> OnRechargeTimerValueChange;     // the time left
  Event<TimeSpan> OnAdRechargeTimerValueChanged;  // the time left
  Event<> OnRechargeCostUpdated;
  Event<> OnMaximumEnergyUpdated;
  Event<> OnInfiniteEnergyActivated;
  Event<> OnRecoveryPopupClosed;
  Event<> OnEnergyTutorialTriggered;
};
