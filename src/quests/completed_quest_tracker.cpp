/*
 * Edits the saved record of finished quests in place.
 */
#include "quests/completed_quest_tracker.h"

#include <utility>

#include "quests/quest_settings.h"

void CompletedQuestTracker::CompleteQuest(int id) {
  ++data_.completedQuestCount;
  data_.completedQuestIds.Add(id);
  // Raised after the record is written, so listeners already find the quest completed.
  OnQuestCompleted.Raise(id);
}

void CompletedQuestTracker::Clear() {
  data_.completedQuestIds.clear();
  data_.completedQuestCount = 0;
}

void CompletedQuestTracker::ValidateCompletedQuests(const QuestManagerSettings& catalogue) {
  OrderedSet<int> known;
  for (const int id : data_.completedQuestIds) {
    if (catalogue.Find(id)) known.Add(id);
  }
  data_.completedQuestIds = std::move(known);
}
