/*
 * Turns the saved place in the list of unlocked levels into two buffs, which it sends to the
 * manager through its own events. UpdateFeatureUnlock has to run before Initialize, which reads
 * the unlocks it stored. After that, a step or reset changes data_.currentState first and then
 * raises the buffs to match, while unlock changes only lengthen the list.
 */
#include "economy/super_charge/super_charge_buff_provider_model.h"

#include <algorithm>

#include "base/log.h"
#include "economy/super_charge/super_charge_analytics_model.h"
#include "economy/unlocks/feature_unlocks.h"

SuperChargeBuffProviderModel::SuperChargeBuffProviderModel(
    SuperChargeData& data, BuffManagerModel& buffs, const ISettings<SuperChargeSettings>& settings,
    SuperChargeAnalyticsModel& analytics)
    : data_(data), buffs_(buffs), settings_(settings), analytics_(analytics) {}

SuperChargeBuffProviderModel::~SuperChargeBuffProviderModel() {
  // Comes before unsubscribing, for the manager would otherwise keep the last values under this
  // provider's address.
  ExpireBuffs();
  buffs_.UnsubscribeProvider(*this);
}

void SuperChargeBuffProviderModel::UpdateFeatureUnlock(const IFeatureUnlockModel& unlocks) {
  unlocks_ = unlocks;
  enabledLevels_.clear();
  TakeNewLevels();
  unlockChanges_ =
      unlocks.OnFeatureUnlockChanged.Subscribe([this] { HandleFeatureUnlockChanged(); });
}

void SuperChargeBuffProviderModel::Initialize() {
  HandleFeatureUnlockChanged();
  // Subscribes before the buffs are raised, or the manager would miss those of the saved level.
  buffs_.SubscribeProvider(*this);
  UpdateActiveBuffs();
}

void SuperChargeBuffProviderModel::IncrementActiveBuff() {
  // With two levels the place goes -1, 0, 1 and back to -1. std::ssize is signed, so an empty list
  // compares -1 < -1 and stays off.
  const bool hasNext = data_.currentState < std::ssize(enabledLevels_) - 1;
  data_.currentState = hasNext ? data_.currentState + 1 : SuperChargeData::kOff;
  UpdateActiveBuffs();
}

bool SuperChargeBuffProviderModel::TryResetBuffs() {
  if (!IsActive()) return false;
  data_.currentState = SuperChargeData::kOff;
  ExpireBuffs();
  return true;
}

auto SuperChargeBuffProviderModel::LevelAt(int place) const -> Level {
  // Catches kOff, and a saved place beyond the levels now unlocked.
  if (place < 0 || place >= std::ssize(enabledLevels_)) return {};
  const auto settings = settings_.Value();
  for (const SuperChargeStateSettings& level : settings->statesSettings) {
    if (level.levelId == enabledLevels_[place]) return level;
  }
  LogError("No state settings found for levelId {}", enabledLevels_[place]);
  return {};
}

std::vector<int> SuperChargeBuffProviderModel::TakeNewLevels() {
  std::vector<int> added;
  for (const auto& [levelId, isOn] : unlocks_->SuperChargeLevelsEnabled()) {
    if (isOn && std::ranges::count(enabledLevels_, levelId) == 0) added.push_back(levelId);
  }
  // Appended at the end, so the places already in use, the active one among them, do not shift.
  enabledLevels_.insert(enabledLevels_.end(), added.begin(), added.end());
  return added;
}

void SuperChargeBuffProviderModel::HandleFeatureUnlockChanged() {
  for (const int levelId : TakeNewLevels()) {
    OnLevelEnabled.Raise(levelId);
    analytics_.SendBoosterUnlockedAnalytics(levelId);
  }
}

void SuperChargeBuffProviderModel::UpdateActiveBuffs() {
  const Level level = CurrentLevel();
  if (!level) return ExpireBuffs();
  // No expiry is needed between levels, since the manager overwrites the old value.
  OnBuffUpdated.Raise(
      {this, BuffType::SuperChargeDrop, static_cast<float>(level->levelsAddedToDrop)});
  OnBuffUpdated.Raise(
      {this, BuffType::SuperChargeEnergy, static_cast<float>(level->energyConsumed)});
}

void SuperChargeBuffProviderModel::ExpireBuffs() {
  OnBuffExpired.Raise({this, BuffType::SuperChargeDrop});
  OnBuffExpired.Raise({this, BuffType::SuperChargeEnergy});
}
