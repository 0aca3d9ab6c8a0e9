/*
 * Passes four moments of play on to the haptics manager, each with its own feedback from the
 * settings. Both are borrowed and must outlive this class.
 */
#pragma once

#include "config/settings.h"
#include "ui/special_effects_config_settings.h"

// How the board feels in the hand.
class BoardHaptics {
 public:
  BoardHaptics(IHapticsManagerModel& haptics,
               const ISettings<SpecialEffectsConfigSettings>& effects)
      : haptics_(haptics), effects_(effects) {}

  void Select() { haptics_.Vibrate(effects_->hapticsSettings.selectFeedback); }
  void Hold() { haptics_.Vibrate(effects_->hapticsSettings.holdFeedback); }
  void Merge() { haptics_.Vibrate(effects_->hapticsSettings.mergeFeedback); }
  void Generate() { haptics_.Vibrate(effects_->hapticsSettings.generateFeedback); }

 private:
  IHapticsManagerModel& haptics_;
  // The settings object is kept rather than its values, so each call asks it anew.
  const ISettings<SpecialEffectsConfigSettings>& effects_;
};
