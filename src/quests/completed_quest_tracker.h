#pragma once

#include "base/event.h"
#include "quests/quest_progress_data.h"

struct QuestManagerSettings;

// Which quests are done. All that it knows stands in the save, so a test needs only a record.
class CompletedQuestTracker {
 public:
  explicit CompletedQuestTracker(QuestProgressData& data) : data_(data) {}

  int CompletedQuestCount() const { return data_.completedQuestCount; }
  const OrderedSet<int>& CompletedQuests() const { return data_.completedQuestIds; }
  bool IsQuestCompleted(int id) const { return data_.completedQuestIds.Contains(id); }

  void CompleteQuest(int id);  // counts also when it was done before
  void Clear();
  // Forgets those that the catalogue does not hold; the count stays.
  void ValidateCompletedQuests(const QuestManagerSettings& catalogue);

  Event<int> OnQuestCompleted;  // before the next quest is active

 private:
  QuestProgressData& data_;
};
