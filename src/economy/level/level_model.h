/*
 * Turns experience into levels and pays their rewards. Added experience is stored at once, then
 * Upgrade rises level by level while the next objective is met. It needs the map's reward manager
 * for that, so UpdateRewardManagerModel comes before Initialize, or due levels wait.
 */
#pragma once

#include "base/ref.h"
#include "config/settings.h"
#include "economy/level/level.h"
#include "economy/level/level_data.h"
#include "economy/level/level_settings.h"

class IAnalyticsManager;
class IRewardManagerModel;

class LevelModel : public ILevelModel {
 public:
  LevelModel(const ISettings<LevelProgressionSettings>& settings, LevelData& data,
             IAnalyticsManager& analytics);

  // With each map.
  void UpdateRewardManagerModel(IRewardManagerModel& rewards);
  void Initialize();  // also makes the level-ups that new settings have made due

  int Level() const override { return data_.level; }
  int MaxLevel() const override { return settings_->MaxLevel(); }
  int Experience() const override { return data_.experience; }
  int ExperienceObjective() const override;
  std::vector<GenericRewardSettings> Rewards() const override;

  void AddExperience(int amount) override;
  void Upgrade() override;

 private:
  bool HasReachedExperienceObjective() const;
  void ChangeExperience(int difference);
  void RiseOneLevel();

  const ISettings<LevelProgressionSettings>& settings_;
  LevelData& data_;  // of the save
  IAnalyticsManager& analytics_;
  Ref<IRewardManagerModel> rewardManager_;  // of the map
  // Set while Upgrade loops: experience added from within is stored, and the running loop judges
  // it after the level has risen.
  bool isRising_ = false;
};
