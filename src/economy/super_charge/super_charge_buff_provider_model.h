#pragma once

#include "base/ref.h"
#include "config/settings.h"
#include "economy/super_charge/buff_manager_model.h"
#include "economy/super_charge/super_charge_data.h"
#include "economy/super_charge/super_charge_settings.h"

class IFeatureUnlockModel;
class SuperChargeAnalyticsModel;

// Knows which levels of Elbow grease are unlocked and which is active, and gives its two buffs.
class SuperChargeBuffProviderModel : public IBuffProvider {
 public:
  using Level = std::optional<SuperChargeStateSettings>;

  SuperChargeBuffProviderModel(SuperChargeData& data, BuffManagerModel& buffs,
                               const ISettings<SuperChargeSettings>& settings,
                               SuperChargeAnalyticsModel& analytics);
  ~SuperChargeBuffProviderModel() override;  // the buffs end; the save keeps the level

  void UpdateFeatureUnlock(const IFeatureUnlockModel& unlocks);  // what is open by now is no news
  void Initialize();

  bool IsEnabled() const { return !enabledLevels_.empty(); }
  bool IsActive() const { return data_.currentState != SuperChargeData::kOff; }
  Level CurrentLevel() const { return LevelAt(data_.currentState); }
  Level CurrentMaxLevel() const { return LevelAt(static_cast<int>(enabledLevels_.size()) - 1); }

  void IncrementActiveBuff();
  bool TryResetBuffs();  // false: it was off

  Event<int> OnLevelEnabled;

 private:
  Level LevelAt(int place) const;  // among the unlocked ones
  std::vector<int> TakeNewLevels();
  void HandleFeatureUnlockChanged();
  void UpdateActiveBuffs();
  void ExpireBuffs();

  SuperChargeData& data_;  // of the save
  BuffManagerModel& buffs_;
  const ISettings<SuperChargeSettings>& settings_;
  SuperChargeAnalyticsModel& analytics_;
  Ref<const IFeatureUnlockModel> unlocks_;
  std::vector<int> enabledLevels_;  // their ids
  Subscription unlockChanges_;
};
