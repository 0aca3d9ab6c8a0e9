/*
 * Describes one condition as a pair of kind and number, in a form that can be compared and read
 * from data by field name. What the number means depends on the kind, and the requirement tracker
 * does the interpreting.
 */
#pragma once

#include "base/enum_names.h"
#include "base/fields.h"

// The numbers are written out and leave a gap from 6 to 8, so an entry can be added without moving
// the others.
enum class RequirementId {
  Level = 0,
  QuestCompleted = 1,
  DailyQuestCompleted = 2,
  ItemObtained = 3,
  QuestAmountCompleted = 4,
  SpecialOrderCompleted = 5,
  PreviousGroupCompletedOrders = 9,
  RiggedGroupCompleted = 10,
  TutorialTrigger = 11,
};

template <>
struct EnumNames<RequirementId> {
  using enum RequirementId;
  static constexpr EnumName all[] = {{"Level", Level},
                                     {"QuestCompleted", QuestCompleted},
                                     {"DailyQuestCompleted", DailyQuestCompleted},
                                     {"ItemObtained", ItemObtained},
                                     {"QuestAmountCompleted", QuestAmountCompleted},
                                     {"SpecialOrderCompleted", SpecialOrderCompleted},
                                     {"PreviousGroupCompletedOrders", PreviousGroupCompletedOrders},
                                     {"RiggedGroupCompleted", RiggedGroupCompleted},
                                     {"TutorialTrigger", TutorialTrigger}};
};

// A condition on the player's progress.
struct RequirementSettings {
  // The default is 0, which is Level, so an empty requirement asks for level 0.
  RequirementId id = {};
  double value = {};  // a level, a count, a quest's number, or the id of an item, order or group

  bool operator==(const RequirementSettings&) const = default;
  // These strings differ from the members' names: a member can be renamed freely, a string cannot
  // without changing the data.
  static constexpr auto fields = Fields(Field{"requirementType", &RequirementSettings::id},
                                        Field{"requirementValue", &RequirementSettings::value});
};
