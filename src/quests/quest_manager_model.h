#pragma once

#include "base/event.h"

// The quests of a map and how far the player is.
class IQuestManagerModel {
 public:
  virtual ~IQuestManagerModel() = default;
  virtual bool IsQuestComplete(int questId) const = 0;
  Event<int> OnQuestRewarded;  // by its id
};
