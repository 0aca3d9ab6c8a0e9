#pragma once

#include <vector>

#include "base/event.h"
#include "values/generic_reward_settings.h"

// The player's level, the same on all maps. It rises as soon as the experience suffices, pays the
// rewards of the new level, and carries over what is left.
class ILevelModel {
 public:
  static constexpr int kNoObjective = -1;

  virtual ~ILevelModel() = default;

  virtual int Level() const = 0;
  virtual int MaxLevel() const = 0;
  bool IsMaxLevel() const { return Level() >= MaxLevel(); }
  virtual int Experience() const = 0;
  virtual int ExperienceObjective() const = 0;                     // kNoObjective at the top
  virtual std::vector<GenericRewardSettings> Rewards() const = 0;  // of the next level

  virtual void AddExperience(int amount) = 0;
  virtual void Upgrade() = 0;  // as far as the experience reaches
  void RaiseFeedbackStarted() const { OnFeedbackStarted.Raise(); }
  void RaiseFeedbackEnded() const { OnFeedbackEnded.Raise(); }

  // The level and what it has paid. Each map begins by telling the unchanged level, with the
  // rewards of the next one.
  Event<int, std::vector<GenericRewardSettings>> OnLevelChange;
  Event<int, int, int> OnExperienceChange;  // difference, experience, objective
  Event<> OnExperienceObjectiveReached;
  Event<> OnLevelUpgrade;
  Event<> OnFeedbackStarted;  // the celebration covers the screen
  Event<> OnFeedbackEnded;    // it is over
};
