/*
 * Holds the switches for particle flights and the kinds of haptic feedback as plain values, each
 * struct with a table that pairs its members with text names, and wraps the outer struct as a
 * remote setting.
 */
#pragma once

#include "base/fields.h"
#include "config/remote_facade.h"
#include "toolkit/haptics.h"

// How each moment of the game feels.
struct HapticsSettings {
  // Value-initialised like the rest, so two objects made without any data compare equal.
  FeedbackType mergeFeedback = {};
  FeedbackType generateFeedback = {};
  FeedbackType selectFeedback = {};
  FeedbackType holdFeedback = {};
  FeedbackType orderItemAchievedFeedback = {};
  FeedbackType orderReadyFeedback = {};
  FeedbackType questReadyFeedback = {};
  FeedbackType questCompleteFeedback = {};
  FeedbackType collectFeedback = {};

  // Compares member by member, so a new member is included without further work, unlike in the
  // table below.
  bool operator==(const HapticsSettings&) const = default;
  // Has to be extended by hand: a member left out still compiles, but whoever goes by this table
  // does not see it.
  static constexpr auto fields =
      Fields(Field{"mergeFeedback", &HapticsSettings::mergeFeedback},
             Field{"generateFeedback", &HapticsSettings::generateFeedback},
             Field{"selectFeedback", &HapticsSettings::selectFeedback},
             Field{"holdFeedback", &HapticsSettings::holdFeedback},
             Field{"orderItemAchievedFeedback", &HapticsSettings::orderItemAchievedFeedback},
             Field{"orderReadyFeedback", &HapticsSettings::orderReadyFeedback},
             Field{"questReadyFeedback", &HapticsSettings::questReadyFeedback},
             Field{"questCompleteFeedback", &HapticsSettings::questCompleteFeedback},
             Field{"collectFeedback", &HapticsSettings::collectFeedback});
};

// Which flights are bursts of particles. Read it at the moment at which it is needed.
struct SpecialEffectsConfigSettings {
  bool collectiblesUseParticles = {};
  bool questDetailsUseParticles = {};
  bool restorationPremiumUseParticles = {};
  HapticsSettings hapticsSettings = {};

  // Compares hapticsSettings through that struct's own operator, so it needs the one above.
  bool operator==(const SpecialEffectsConfigSettings&) const = default;
  using Self = SpecialEffectsConfigSettings;
  // The last entry is a struct with a table of its own, so the names form two levels.
  static constexpr auto fields =
      Fields(Field{"collectiblesUseParticles", &Self::collectiblesUseParticles},
             Field{"questDetailsUseParticles", &Self::questDetailsUseParticles},
             Field{"restorationPremiumUseParticles", &Self::restorationPremiumUseParticles},
             Field{"hapticsSettings", &Self::hapticsSettings});
};

using RemoteSpecialEffectsConfigSettings =
    RemoteFacade<SpecialEffectsConfigSettings, "specialEffectsConfigSettings">;
