#pragma once

#include "base/event.h"

// How far the player is with the quests of the map.
class IQuestProgress {
 public:
  virtual ~IQuestProgress() = default;
  virtual bool IsQuestComplete(int questId) const = 0;
  Event<int> OnQuestRewarded;  // by its id
};
