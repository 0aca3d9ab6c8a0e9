#include "economy/level/level_model.h"

#include <algorithm>

#include "analytics/economy_events.h"
#include "economy/rewards/reward_manager.h"
#include "toolkit/saturating_sum.h"

LevelModel::LevelModel(const ISettings<LevelProgressionSettings>& settings, LevelData& data,
                       IAnalyticsManager& analytics)
    : settings_(settings), data_(data), analytics_(analytics) {
  // From far below, as a damaged save may have it, he would rise for hours.
  data_.level = std::max(data_.level, LevelData::New().level);
}

void LevelModel::UpdateRewardManagerModel(IRewardManagerModel& rewards) {
  rewardManager_ = rewards;
}

void LevelModel::Initialize() {
  OnLevelChange.Raise(Level(), Rewards());
  AddExperience(0);
}

int LevelModel::ExperienceObjective() const {
  const auto settings = settings_.Value();
  const LevelSettings* next = settings->Find(Level() + 1);
  return next ? next->experienceObjective : kNoObjective;
}

std::vector<GenericRewardSettings> LevelModel::Rewards() const {
  const auto settings = settings_.Value();
  const LevelSettings* next = settings->Find(Level() + 1);
  return next ? next->rewards : std::vector<GenericRewardSettings>();
}

void LevelModel::AddExperience(int amount) {
  if (amount < 0) return;
  ChangeExperience(amount);
  Upgrade();
}

// Experience among a level's rewards is judged only once that level has been reached, or it would
// pay them again. Between two maps nobody could pay: the next one catches up.
void LevelModel::Upgrade() {
  if (isRising_) return;
  isRising_ = true;
  try {
    while (rewardManager_ && HasReachedExperienceObjective()) RiseOneLevel();
  } catch (...) {
    isRising_ = false;
    throw;
  }
  isRising_ = false;
}

bool LevelModel::HasReachedExperienceObjective() const {
  return !IsMaxLevel() && Experience() >= ExperienceObjective();
}

void LevelModel::ChangeExperience(int difference) {
  data_.experience = SaturatingSum(data_.experience, difference);
  OnExperienceChange.Raise(difference, Experience(), ExperienceObjective());
}

void LevelModel::RiseOneLevel() {
  OnExperienceObjectiveReached.Raise();
  const std::vector<GenericRewardSettings> rewards = Rewards();
  ChangeExperience(-ExperienceObjective());
  rewardManager_->GrantRewards(rewards, false, RewardType::Level, RewardSource::LevelUp);
  ++data_.level;
  OnLevelChange.Raise(Level(), rewards);
  EconomyEvents::LevelUp(analytics_);
  OnLevelUpgrade.Raise();
}
