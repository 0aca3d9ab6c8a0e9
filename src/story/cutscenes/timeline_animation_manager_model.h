#pragma once

#include <optional>

#include "base/event.h"
#include "story/acts/act_step_settings.h"
#include "ui/ui_hold.h"

class CompanionModel;
class IAnalyticsManager;
struct CompanionSettings;

// The cut-scene that plays: its bubbles, and the reasons for which it stands still.
class TimelineAnimationManagerModel {
 public:
  TimelineAnimationManagerModel(CompanionModel& companion, IAnalyticsManager& analytics)
      : companion_(companion), analytics_(analytics) {}

  void Initialize();

  void StartAnimation(const ActTimelineAnimationSettings& settings);
  void RecoverAnimation(const ActTimelineAnimationSettings& settings);  // shows only its end
  void EndAnimation();                                                  // an open bubble goes too
  void SkipCutscene();                                                  // reports it
  bool IsSkippable() const { return settings_ && settings_->IsSkippable(); }

  bool StartNextDialog();      // false: there is none left, or it cannot start
  void PauseUntilDialogEnd();  // nothing while no bubble is open
  [[nodiscard]] UIHold Pause();
  bool IsPaused() const { return pauses_ > 0; }

  Event<int> OnAnimationStart;  // its id
  Event<int> OnRecoverAnimation;
  Event<> OnAnimationEnd;
  Event<> OnAnimationPause;
  Event<> OnAnimationResume;  // the last reason has gone
  Event<> OnDialogStart;      // of any bubble, also outside of cut-scenes
  Event<> OnDialogEnd;

 private:
  void HandleDialogStart(const CompanionSettings& dialog);
  void HandleDialogClose();

  CompanionModel& companion_;
  IAnalyticsManager& analytics_;
  std::optional<ActTimelineAnimationSettings> settings_;  // of the last one
  size_t nextDialog_ = 0;
  int pauses_ = 0;
  UIHold dialogPause_;
  Subscriptions subscriptions_;
};
