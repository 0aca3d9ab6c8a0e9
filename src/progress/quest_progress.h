#pragma once

#include <optional>

#include "base/event.h"

// How far the player is with the quests of the map. Quests are named by their id, 1 to 30.
class IQuestProgress {
 public:
  virtual ~IQuestProgress() = default;

  virtual int CompletedQuestCount() const = 0;
  virtual bool IsQuestComplete(int questId) const = 0;
  virtual std::optional<int> ActiveQuestId() const = 0;  // absent: none is offered

  Event<int> OnQuestRewarded;    // it counts as complete, and the next one is active already
  Event<> OnActiveQuestUpdated;  // also to none, while a quest is being paid
};
