/*
 * Keeps the player's energy and gives it back over time. Spending starts a coroutine that looks at
 * the clock every half second, pays for the periods that are over and ends at the maximum. What it
 * counts from is a moment in the save, not a running sum, so an absence is paid for by the same
 * code. Initialize must run before anything is spent, and again with each map.
 */
#include "economy/energy/energy_model.h"

#include <algorithm>
#include <cmath>

#include "ads/ad_event_tracker.h"
#include "analytics/economy_events.h"
#include "analytics/playtime_analytics_model.h"
#include "economy/unlocks/feature_unlocks.h"
#include "options/game_global_settings.h"
#include "progress/tutorial_step_state_provider.h"
#include "toolkit/clocks.h"
#include "toolkit/saturating_sum.h"
#include "toolkit/saved_moments.h"

EnergyModel::EnergyModel(const ISettings<EnergySettings>& settings, EnergyData& data,
                         const IDateTimeProvider& clock, ICoroutineRunner& runner,
                         IWalletsProvider& wallets, IAdManager& ads, IAdEventTracker& tracker,
                         IAnalyticsManager& analytics, ICurrencySpentAnalytics& spending,
                         IPlaytimeAnalyticsModel& playtime)
    : settings_(settings),
      data_(data),
      clock_(clock),
      wallets_(wallets),
      ads_(ads),
      tracker_(tracker),
      analytics_(analytics),
      spending_(spending),
      playtime_(playtime),
      currencyReset_(runner, clock, data.currencyResetData),
      adReset_(runner, clock, data.adResetData),
      recharge_(runner) {
  ListenToResets();
}

void EnergyModel::UpdateFeatureUnlockModel(const IFeatureUnlockModel& unlocks) {
  unlocks_ = unlocks;
}

void EnergyModel::UpdateTutorialStepStateProvider(const ITutorialStepStateProvider& lessons) {
  lessons_ = lessons;
  // The assignment drops the subscription to the previous map's lessons.
  completedLessons_ = lessons.OnStepCompleted.Subscribe([this](TutorialStepId step) {
    if (step == TutorialStepId::Energy && WasEnergyTutorialTriggered()) {
      OnEnergyTutorialTriggered.Raise();
    }
  });
  // A lesson triggered before this call is told at once, as no later step would announce it.
  if (WasEnergyTutorialTriggered()) OnEnergyTutorialTriggered.Raise();
}

void EnergyModel::Initialize() {
  const auto settings = settings_.Value();
  // This puts the default ad settings back with each map, so an override for the player has to be
  // applied after it.
  UpdateAdSettings(settings->adQuantitySettings.defaultAdSettings.value());
  SetEnergy(data_.energy == EnergyData::kNeverGiven ? settings->startingEnergy : data_.energy);
  StartRecharging();
  OnEnergyInitialized.Raise();
}

int EnergyModel::MaxEnergy() const {
  // The cap counts here, not in the save: with a base of 100, a cap of 50 and 80 granted, the
  // maximum is 150.
  const auto settings = settings_.Value();
  return SaturatingSum(settings->maxEnergy,
                       std::min(data_.maximumEnergyIncrease, settings->maximumExtraEnergy));
}

// Zero or negative once the period is over; RestoreWhatIsDue reads from that how long ago it
// ended.
TimeSpan EnergyModel::RechargeTimeLeft() const {
  const TimeSpan period = TimeSpan::FromSeconds(settings_->maxRechargeTimer);
  return period - (clock_.UtcNow() - data_.lastRechargeTime);
}

bool EnergyModel::Consume(int amount) {
  if (isInfinite_) return true;
  if (amount > CurrentEnergy()) {
    OnEnergyDepleted.Raise();
    return false;
  }
  if (amount == CurrentEnergy())
    tracker_.TrackEvent(GameGlobalSettings::ApplovinEventsSettings::EVENT_ENERGY_DEPLETED);
  // Must come before the energy is lowered, while it can still be seen that the player was full.
  // Otherwise the old start would count, and the hours spent full would be paid out at once.
  if (!IsBelowMaximum()) RestartPeriod();  // the time spent full does not count
  tracker_.TrackTransaction("ENERGY", -amount);
  SetEnergy(CurrentEnergy() - amount);
  OnEnergyConsumed.Raise();
  playtime_.UpdateEnergySpent(amount);
  StartRecharging();
  return true;
}

void EnergyModel::Add(int amount, EnergyRestoreSource source) {
  if (amount < 0) return;
  tracker_.TrackTransaction("ENERGY", amount);
  // Not cut at the maximum, as rewards and refills may exceed it.
  SetEnergy(SaturatingSum(CurrentEnergy(), amount));
  OnEnergyRestored.Raise(source);
  if (!IsBelowMaximum()) recharge_.Stop();
}

void EnergyModel::RecoverByReward(int amount, bool silent, RewardSource source) {
  Obtain(amount, EnergyRecoverySourceUtils::GetSource(source),
         silent ? EnergyRestoreSource::ActiveInstant : EnergyRestoreSource::ActiveReward);
}

void EnergyModel::BoostEnergyTimer(float seconds) {
  if (!IsBelowMaximum()) return;
  // Moves the start back instead of adding energy; the next tick then pays. With a period of 120
  // seconds, a boost of 3600 brings 30.
  data_.lastRechargeTime = data_.lastRechargeTime - TimeSpan::FromSeconds(seconds);
}

void EnergyModel::IncreaseMaximumEnergy(int amount) {
  data_.maximumEnergyIncrease = SaturatingSum(data_.maximumEnergyIncrease, amount);
  // A player who already has more than the new maximum gives a negative amount here, which Add
  // ignores, so nothing is taken away.
  Add(MaxEnergy() - CurrentEnergy(), EnergyRestoreSource::Passive);
  RestartPeriod();
  OnMaximumEnergyUpdated.Raise();
}

void EnergyModel::SetInfiniteEnergyActive(bool isActive) {
  isInfinite_ = isActive;
  if (isActive) OnInfiniteEnergyActivated.Raise();
}

bool EnergyModel::WasEnergyTutorialTriggered() const {
  return lessons_ && lessons_->WasStepTriggered(TutorialStepId::Energy);
}

bool EnergyModel::IsEnergyTutorialComplete() const {
  return lessons_ && lessons_->IsStepComplete(TutorialStepId::Energy);
}

void EnergyModel::SetEnergy(int energy) {
  data_.energy = energy;
  OnEnergyValueChanged.Raise(energy);
}

void EnergyModel::Obtain(int amount, EnergyRecoverySource reportedAs, EnergyRestoreSource source) {
  playtime_.UpdateEnergyEarned(amount);
  EconomyEvents::EnergyObtained(analytics_, amount, reportedAs);
  Add(amount, source);
}

void EnergyModel::StartRecharging() {
  // Start is skipped while the countdown runs, so spending twice in a row leaves a single
  // coroutine.
  if (IsBelowMaximum() && !recharge_.IsRunning()) recharge_.Start(Recharge(*this));
}

Routine EnergyModel::Recharge(EnergyModel& self) {
  constexpr double kSecondsPerTick = 0.5;
  while (self.IsBelowMaximum()) {
    // Settled before the time left is read, because both the payment and the countdown shown
    // follow from this start.
    self.data_.lastRechargeTime = TrustedStart(self.data_.lastRechargeTime, self.clock_.UtcNow());
    if (self.RechargeTimeLeft() <= TimeSpan()) self.RestoreWhatIsDue();
    self.OnRechargeTimerValueChange.Raise(self.RechargeTimeLeft());
    co_await Seconds(kSecondsPerTick);
  }
}

// One for each whole period, also of an absence. The part of the period under way is dropped.
void EnergyModel::RestoreWhatIsDue() {
  const double overdue = -RechargeTimeLeft().TotalSeconds();
  // The period that has just ended is the one added. After 300 seconds with periods of 120, 180
  // are overdue: trunc(1.5) + 1 = 2.
  const double periods = std::trunc(overdue / settings_->maxRechargeTimer) + 1;
  const double missing = MaxEnergy() - CurrentEnergy();
  // The smaller number is taken while both are doubles, since the periods of a very old start may
  // not fit in an int.
  Add(static_cast<int>(std::min(periods, missing)), EnergyRestoreSource::Passive);
  RestartPeriod();
}

void EnergyModel::RestartPeriod() {
  data_.lastRechargeTime = clock_.UtcNow();
  OnRechargeTimerValueChange.Raise(RechargeTimeLeft());
}
