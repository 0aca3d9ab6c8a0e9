/*
 * Describes as plain data when a prompt may come, with the names under which its values are read
 * and written. The enum has a table of names and each struct a list of fields, and both must grow
 * with the type they describe.
 */
#pragma once

#include <optional>
#include <vector>

#include "base/enum_names.h"
#include "base/fields.h"
#include "progress/tutorial_step_state_provider.h"

enum class PopupConditionType { StartApp, CompleteQuest, CloseBoard, SpecificQuest, EventReward };

template <>
struct EnumNames<PopupConditionType> {
  using enum PopupConditionType;
  // A new condition needs an entry here too, as nothing ties the table to the enum.
  static constexpr EnumName all[] = {{"StartApp", StartApp},
                                     {"CompleteQuest", CompleteQuest},
                                     {"CloseBoard", CloseBoard},
                                     {"SpecificQuest", SpecificQuest},
                                     {"EventReward", EventReward}};
};

struct PopupTriggerCondition {
  // Without a value this is StartApp, the enumerator that equals zero.
  PopupConditionType type = {};
  int amount = {};

  bool operator==(const PopupTriggerCondition&) const = default;
  static constexpr auto fields = Fields(Field{"type", &PopupTriggerCondition::type},
                                        Field{"amount", &PopupTriggerCondition::amount});
};

// When a prompt may come.
struct PopupTriggerRequirementsSettings {
  int minimumCompletedQuests = {};
  int priority = {};  // carried only: the queue goes by the type of the trigger
  PopupTriggerCondition triggerCondition = {};
  // Optional, so that a missing list can be told from an empty one; the two also compare as
  // different.
  std::optional<std::vector<TutorialStepId>> tutorialRequirements = {};

  bool operator==(const PopupTriggerRequirementsSettings&) const = default;
  using Self = PopupTriggerRequirementsSettings;
  static constexpr auto fields =
      Fields(Field{"minimumCompletedQuests", &Self::minimumCompletedQuests},
             Field{"priority", &Self::priority}, Field{"triggerCondition", &Self::triggerCondition},
             Field{"tutorialRequirements", &Self::tutorialRequirements});
};
