#pragma once

#include <optional>

#include "base/fields.h"
#include "base/ordered_set.h"

struct UserFeedbackData {
  OrderedSet<int> viewedPopups = {};  // he has closed them, answered or not
  int lastCompletedQuestId = {};
  std::optional<int> pendingFeedback = {};  // offered and not yet answered

  bool operator==(const UserFeedbackData&) const = default;
  static constexpr auto fields =
      Fields(Field{"viewedPopups", &UserFeedbackData::viewedPopups},
             Field{"lastCompletedQuestId", &UserFeedbackData::lastCompletedQuestId},
             Field{"pendingFeedback", &UserFeedbackData::pendingFeedback});
};
