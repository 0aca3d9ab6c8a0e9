/*
 * Plays a quest manager with no active quest, no rewards and nothing completed, so that code under
 * test takes its empty branches. Two answers are not empty: the day is 1, and any quest id counts
 * as allowed. The two commands do nothing.
 */
#pragma once

#include "quests/quest_manager.h"

// A map without quests. A test overrides what it needs.
class NoQuests : public IQuestManagerModel {
 public:
  int CompletedQuestCount() const override { return 0; }
  bool IsQuestComplete(int) const override { return false; }
  std::optional<int> ActiveQuestId() const override { return {}; }

  QuestPtr ActiveQuest() const override { return nullptr; }
  const CurrencyQuestTracker* CurrentQuestTracker() const override { return nullptr; }
  bool IsCurrentQuestRewardAvailable() const override { return false; }
  bool AnyRewardAvailable() const override { return false; }
  void CompleteActiveQuest() override {}

  const OrderedSet<int>& CompletedQuests() const override { return completed_; }
  std::optional<int> LastCompletedQuestId() const override { return {}; }
  int HighestQuestId() const override { return 0; }
  bool IsQuestAllowed(int) const override { return true; }
  std::optional<QuestSettings> TryGetQuestSettings(int) const override { return {}; }

  int CurrentQuestDay() const override { return 1; }
  const std::vector<QuestPtr>& CurrentDayQuests() const override { return today_; }
  bool IsQuestFirstOfDay(int) const override { return false; }
  bool IsQuestLastOfDay(int) const override { return false; }
  void HandleEndOfNewDayAct() override {}

 private:
  // CompletedQuests() and CurrentDayQuests() return references, so the empty lists need a home
  // that outlives the call.
  OrderedSet<int> completed_;
  std::vector<QuestPtr> today_;
};
