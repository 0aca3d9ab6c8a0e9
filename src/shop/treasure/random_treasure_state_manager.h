/*
 * Declares the keeper of the row of treasures, which turns saved counts and remote limits into
 * switches on the trigger. Initialize sets it going, and after that it acts on events from the
 * settings, the trigger and the unlocks, and on its own recharge routine. It holds references to
 * what it is given, so those objects must outlive it.
 */
#pragma once

#include "base/coroutine_runner.h"
#include "base/event.h"
#include "config/settings.h"
#include "shop/treasure/random_treasure_settings.h"

class IAnalyticsManager;
class IDateTimeProvider;
class IFeatureUnlockModel;
class RandomTreasureTriggerModel;

// How many treasures there are in a row: first some for ads, then some for gems, then a rest.
class RandomTreasureStateManager : public Referable {
 public:
  RandomTreasureStateManager(RandomTreasureData& data,
                             const ISettings<RandomTreasureSettings>& settings,
                             RandomTreasureTriggerModel& trigger,
                             const IFeatureUnlockModel& unlocks, const IDateTimeProvider& clock,
                             IAnalyticsManager& analytics, ICoroutineRunner& runner)
      : data_(data),
        settings_(settings),
        trigger_(trigger),
        unlocks_(unlocks),
        clock_(clock),
        analytics_(analytics),
        recharge_(runner) {}

  void Initialize();
  // Ends the rest at once and starts a new row.
  void ForceRefreshStacks();

  bool IsEnabled() const;
  bool IsOnCooldown() const;

 private:
  void CheckStacks();
  void HandleTreasureRewarded();
  void UsedAllStacks();
  void StartRecharging();
  static Routine Recharge(Ref<RandomTreasureStateManager> self);
  void RefreshStacks();
  // Stays true while extras are taken, as stacks no longer grows.
  bool ReachedMaxStacks() const { return data_.stacks >= limits_.rewardsStack; }
  bool ReachedMaxExtraStacks() const;

  RandomTreasureData& data_;  // of the save
  const ISettings<RandomTreasureSettings>& settings_;
  RandomTreasureTriggerModel& trigger_;
  const IFeatureUnlockModel& unlocks_;
  const IDateTimeProvider& clock_;
  IAnalyticsManager& analytics_;
  // A copy of the first adQuantitySettings, renewed by CheckStacks.
  RandomTreasureAdSettings limits_;
  UniqueCoroutine recharge_;
  Subscription unlocking_;
  Subscriptions subscriptions_;
};
