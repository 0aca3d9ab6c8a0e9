/*
 * Supplies the general drop ration with coin limits from remote settings. The base class does the
 * counting and waiting. It asks for limit and pause anew each time, so changed values count at
 * once.
 */
#pragma once

#include "board/moves/item_state_manager.h"
#include "config/remote_facade.h"
#include "values/most.h"

class IFeatureUnlockModel;
struct GameContextData;

struct SoftCurrencyDropSettings {
  // With the default of 0 the limit is reached from the start, and no coin drops.
  int dropStacks = {};
  int dropRecharge = {};  // seconds
  float dropRate = {};

  bool operator==(const SoftCurrencyDropSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"dropStacks", &SoftCurrencyDropSettings::dropStacks, kMostPieces},
             Field{"dropRecharge", &SoftCurrencyDropSettings::dropRecharge, AtLeast(0)},
             Field{"dropRate", &SoftCurrencyDropSettings::dropRate, AtLeast(0)});
};

using RemoteSoftCurrencyDropSettings =
    RemoteFacade<SoftCurrencyDropSettings, "softCurrencyDropSettings">;

// The Coins that merges may drop; all boards of a map share them.
class SoftCurrencyDropStateManager : public BaseItemStateManager {
 public:
  SoftCurrencyDropStateManager(GameContextData& map,
                               const ISettings<SoftCurrencyDropSettings>& settings,
                               const IFeatureUnlockModel& unlocks, const IDateTimeProvider& clock,
                               ICoroutineRunner& runner);

  bool CanSpawnItem() const override;
  float DropRate() const { return settings_->dropRate; }

 private:
  // Not an equality test, since the limit may be lowered below the saved count, such as 5 stacks
  // against a new limit of 3.
  bool ReachedMaxStacks() const override { return Stacks() >= settings_->dropStacks; }
  int ItemRecharge() const override { return settings_->dropRecharge; }

  const ISettings<SoftCurrencyDropSettings>& settings_;
  const IFeatureUnlockModel& unlocks_;
};
