#pragma once

#include "base/event.h"
#include "hints/helper_settings.h"

class IOrderManagerModel;
class IQuestProgress;

// Says whether the player is within the stretch of a hint.
class HelperConditionTracker {
 public:
  HelperConditionTracker(const ISettings<HelperIndicatorSettings>& settings,
                         const IOrderManagerModel& orders, const IQuestProgress& quests);

  const ISettings<HelperIndicatorSettings>& Settings() const { return settings_; }
  bool IsHelperEnabled(const FeatureStateSettings& window) const;
  bool IsHelperEnabled(FeatureStateSettings HelperIndicatorSettings::*window) const {
    return IsHelperEnabled(*settings_.Value().*window);
  }

  bool IsTrackerCompleted(const FeatureStateSettings& window) const;  // it never opens again

  Event<> OnConditionReevaluated;

 private:
  std::optional<int> CompletedCount(HelperConditionType type) const;  // none: not an amount

  const ISettings<HelperIndicatorSettings>& settings_;
  const IOrderManagerModel& orders_;
  const IQuestProgress& quests_;
  Subscriptions subscriptions_;
};

// For a hint that, once it has begun, goes on beyond its stretch until it first does not apply.
class LingeringWindow {
 public:
  bool IsOpen() const { return state_ == State::Open; }
  void Update(bool isEnabled, bool applies);

 private:
  enum class State { Waiting, Open, Over };
  State state_ = State::Waiting;
};
