#pragma once

#include "progress/quest_progress.h"

// Quests that a test completes by hand, in the order of their ids.
class FakeQuestProgress : public IQuestProgress {
 public:
  int CompletedQuestCount() const override { return completed; }
  bool IsQuestComplete(int questId) const override { return questId >= 1 && questId <= completed; }
  std::optional<int> ActiveQuestId() const override { return completed + 1; }

  void CompleteUpTo(int questId) {
    while (completed < questId) {
      ++completed;
      OnActiveQuestUpdated.Raise();
      OnQuestRewarded.Raise(completed);
    }
  }

  int completed = 0;
};
