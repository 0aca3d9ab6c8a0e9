#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/enum_names.h"
#include "base/fields.h"
#include "base/json_kinds.h"
#include "base/one_of.h"
#include "story/acts/act_character_direction.h"

enum class ActStepType {
  Animatic,
  SMS,
  CharacterDirection,
  Restoration,
  TimelineAnimation,
  Tutorial,
  NewDay,
  Companion,
  CutsceneAnimation,
};

template <>
struct EnumNames<ActStepType> {
  using enum ActStepType;
  static constexpr EnumName all[] = {{"Animatic", Animatic},
                                     {"SMS", SMS},
                                     {"CharacterDirection", CharacterDirection},
                                     {"Restoration", Restoration},
                                     {"TimelineAnimation", TimelineAnimation},
                                     {"Tutorial", Tutorial},
                                     {"NewDay", NewDay},
                                     {"Companion", Companion},
                                     {"CutsceneAnimation", CutsceneAnimation}};
};

// One step of an act; in JSON its "type" says which kind.
struct ActStepSettings {
  virtual ~ActStepSettings() = default;
  virtual ActStepType Type() const = 0;
  bool operator==(const ActStepSettings&) const = default;
};

const JsonKinds& KindsOf(const ActStepSettings*);

using ActStep = OneOf<ActStepSettings>;

struct ActDirectionSettings {
  std::string character = {};
  ActCharacterDirectionId direction = {};

  bool operator==(const ActDirectionSettings&) const = default;
  static constexpr auto fields = Fields(Field{"character", &ActDirectionSettings::character},
                                        Field{"direction", &ActDirectionSettings::direction});
};

// A picture story.
struct ActAnimaticSettings : ActStepSettings {
  int animaticId = {};
  int dialogId = {};  // the entry of the lessons' dialogs that holds its captions

  ActStepType Type() const override { return ActStepType::Animatic; }
  bool operator==(const ActAnimaticSettings&) const = default;
  static constexpr auto fields = Fields(Field{"animaticId", &ActAnimaticSettings::animaticId},
                                        Field{"dialogId", &ActAnimaticSettings::dialogId});
};

// A thread by radio.
struct ActSMSSettings : ActStepSettings {
  int smsId = {};
  bool showUI = {};      // has no effect
  bool enableFade = {};  // has no effect

  ActStepType Type() const override { return ActStepType::SMS; }
  bool operator==(const ActSMSSettings& other) const { return smsId == other.smsId; }
  static constexpr auto fields =
      Fields(Field{"smsId", &ActSMSSettings::smsId}, Field{"showUI", &ActSMSSettings::showUI},
             Field{"enableFade", &ActSMSSettings::enableFade});
};

// Characters arrive, react and leave. An empty list sets everybody idle, a missing one does
// nothing.
struct ActCharacterDirectionStepSettings : ActStepSettings {
  using Directions = std::vector<ActDirectionSettings>;
  std::optional<Directions> actions = {};
  std::optional<Directions> reactions = {};  // when all actions are over

  void OnDeserialized() const;  // refuses a character who stands twice in one list
  ActStepType Type() const override { return ActStepType::CharacterDirection; }
  bool operator==(const ActCharacterDirectionStepSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"actions", &ActCharacterDirectionStepSettings::actions},
             Field{"reactions", &ActCharacterDirectionStepSettings::reactions});
};

// A place changes.
struct ActRestorationSettings : ActStepSettings {
  bool hasCustomization = {};  // the player chooses its look

  ActStepType Type() const override { return ActStepType::Restoration; }
  bool operator==(const ActRestorationSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"hasCustomization", &ActRestorationSettings::hasCustomization});
};

// A cut-scene by its id.
struct ActTimelineAnimationSettings : ActStepSettings {
  int timelineId = {};
  std::vector<int> dialogIds = {};  // bubbles, one for each message of its timeline
  std::optional<bool> skippable = {};

  bool IsSkippable() const { return skippable.value_or(true); }
  ActStepType Type() const override { return ActStepType::TimelineAnimation; }
  bool operator==(const ActTimelineAnimationSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"timelineId", &ActTimelineAnimationSettings::timelineId},
             Field{"dialogIds", &ActTimelineAnimationSettings::dialogIds},
             Field{"skippable", &ActTimelineAnimationSettings::skippable});
};

// A lesson.
struct ActTutorialSettings : ActStepSettings {
  int tutorialId = {};

  ActStepType Type() const override { return ActStepType::Tutorial; }
  bool operator==(const ActTutorialSettings&) const = default;
  static constexpr auto fields = Fields(Field{"tutorialId", &ActTutorialSettings::tutorialId});
};

// The card of a day that begins.
struct ActNewDayTransitionSettings : ActStepSettings {
  int day = {};

  ActStepType Type() const override { return ActStepType::NewDay; }
  bool operator==(const ActNewDayTransitionSettings&) const = default;
  static constexpr auto fields = Fields(Field{"day", &ActNewDayTransitionSettings::day});
};

// Lines in a speech bubble.
struct ActCompanionSettings : ActStepSettings {
  int companionId = {};

  ActStepType Type() const override { return ActStepType::Companion; }
  bool operator==(const ActCompanionSettings&) const = default;
  static constexpr auto fields = Fields(Field{"companionId", &ActCompanionSettings::companionId});
};

// The cut-scene that the act's container names. It cannot be skipped.
struct ActCutsceneAnimationSettings : ActStepSettings {
  ActStepType Type() const override { return ActStepType::CutsceneAnimation; }
  bool operator==(const ActCutsceneAnimationSettings&) const = default;
  static constexpr auto fields = Fields();
};
