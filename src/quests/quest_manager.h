#pragma once

#include <optional>
#include <vector>

#include "base/ordered_set.h"
#include "progress/quest_progress.h"
#include "quests/quest_model.h"

// Offers the quests of a map one after another, and knows their days. Quests are named by their id.
class IQuestManagerModel : public IQuestProgress {
 public:
  virtual QuestPtr ActiveQuest() const = 0;  // null: none is offered
  virtual const CurrencyQuestTracker* CurrentQuestTracker() const = 0;
  virtual bool IsCurrentQuestRewardAvailable() const = 0;
  virtual bool AnyRewardAvailable() const = 0;  // the same, as it was last announced
  // Pays and rewards it. Throws when there is none, or when it cannot be paid.
  virtual void CompleteActiveQuest() = 0;

  virtual const OrderedSet<int>& CompletedQuests() const = 0;
  virtual std::optional<int> LastCompletedQuestId() const = 0;
  virtual int HighestQuestId() const = 0;
  virtual bool IsQuestAllowed(int id) const = 0;
  virtual std::optional<QuestSettings> TryGetQuestSettings(int id) const = 0;

  virtual int CurrentQuestDay() const = 0;
  virtual const std::vector<QuestPtr>& CurrentDayQuests() const = 0;
  virtual bool IsQuestFirstOfDay(int id) const = 0;
  virtual bool IsQuestLastOfDay(int id) const = 0;
  virtual void HandleEndOfNewDayAct() = 0;  // from now on the list holds the new day's quests

  void RaiseQuestListClosed() { OnQuestListClosedByPlayer.Raise(); }

  Event<int> OnQuestProgress;           // one of its wallets has changed
  Event<int> OnQuestProgressCompleted;  // and it can be paid
  Event<> OnAnyRewardAvailableUpdated;
  Event<> OnQuestListClosedByPlayer;
};
