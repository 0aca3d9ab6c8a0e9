/*
 * Decides which settings class a step in JSON becomes and refuses data that cannot be played. The
 * text under "type" is looked up in the table of KindsOf; an unknown name throws a FormatError,
 * and so does a character listed twice.
 */
#include "story/acts/act_step_settings.h"

#include <algorithm>

#include "base/error.h"
#include "base/json.h"

namespace {

const JsonKind& RefuseStepType(std::string_view name) {
  throw FormatError("Invalid step type. Type: " + std::string(name));
}

void RefuseRepeatedCharacters(const std::vector<ActDirectionSettings>& directions) {
  for (const ActDirectionSettings& each : directions) {
    if (std::ranges::count(directions, each.character, &ActDirectionSettings::character) > 1) {
      throw FormatError(each.character + " is given two directions at once");
    }
  }
}

}  // namespace

// The pointer only selects the overload and is not read. A new ActStepType needs an entry here as
// well as in EnumNames.
const JsonKinds& KindsOf(const ActStepSettings*) {
  using enum ActStepType;
  static constexpr JsonKind kinds[] = {
      JsonKind::Of<ActStepSettings, ActAnimaticSettings>(Animatic),
      JsonKind::Of<ActStepSettings, ActSMSSettings>(SMS),
      JsonKind::Of<ActStepSettings, ActCharacterDirectionStepSettings>(CharacterDirection),
      JsonKind::Of<ActStepSettings, ActRestorationSettings>(Restoration),
      JsonKind::Of<ActStepSettings, ActTimelineAnimationSettings>(TimelineAnimation),
      JsonKind::Of<ActStepSettings, ActTutorialSettings>(Tutorial),
      JsonKind::Of<ActStepSettings, ActNewDayTransitionSettings>(NewDay),
      JsonKind::Of<ActStepSettings, ActCompanionSettings>(Companion),
      JsonKind::Of<ActStepSettings, ActCutsceneAnimationSettings>(CutsceneAnimation),
  };
  static constexpr JsonKinds table = {kinds, "type", RefuseStepType};
  return table;
}

void ActCharacterDirectionStepSettings::OnDeserialized() const {
  // The lists are checked separately, so a character may act and then react, but not stand twice
  // in one list. A missing list is accepted.
  if (actions) RefuseRepeatedCharacters(*actions);
  if (reactions) RefuseRepeatedCharacters(*reactions);
}
