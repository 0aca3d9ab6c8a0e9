/*
 * Declares the manager that screens and other systems ask about quests, and the events by which
 * they follow it. Construction only ties it to the save, settings and wallets; Initialize brings
 * the first quest. Questions about completions go to completed_, those about days to days_, and
 * the rest is answered from the active quest, the cached reward flag and the list of the day.
 * CompleteActiveQuest is the one call by which the player moves on.
 */
#pragma once

#include <memory>

#include "quests/completed_quest_tracker.h"
#include "quests/quest_days.h"
#include "quests/quest_manager.h"

class IAnalyticsManager;
class IRewardManagerModel;
class QuestManagerSettingsProvider;

// Rewards depend on how far the player is, so the quests get their manager only when they start.
class QuestManagerModel final : public IQuestManagerModel {
 public:
  // The save, completed tracker, catalogue, limit, wallets and analytics are kept by reference and
  // must outlive the manager.
  QuestManagerModel(QuestProgressData& data, CompletedQuestTracker& completed,
                    const QuestManagerSettingsProvider& catalogue,
                    const ISettings<QuestDaySettings>& days,
                    const ISettings<QuestContentControlSettings>& contentControl,
                    IWalletsProvider& wallets, IAnalyticsManager& analytics);

  // Call before CompleteActiveQuest, which grants through this pointer. The manager does not own
  // it.
  void Initialize(IRewardManagerModel& rewards);

  int CompletedQuestCount() const override { return completed_.CompletedQuestCount(); }
  bool IsQuestComplete(int id) const override { return completed_.IsQuestCompleted(id); }
  std::optional<int> ActiveQuestId() const override;

  // Null before Initialize and when no quest is left to offer.
  QuestPtr ActiveQuest() const override { return activeQuest_; }
  const CurrencyQuestTracker* CurrentQuestTracker() const override;
  bool IsCurrentQuestRewardAvailable() const override;
  // The answer last announced, whereas IsCurrentQuestRewardAvailable asks the trackers anew. The
  // two can differ in the middle of a completion.
  bool AnyRewardAvailable() const override { return anyRewardAvailable_; }
  void CompleteActiveQuest() override;

  const OrderedSet<int>& CompletedQuests() const override { return completed_.CompletedQuests(); }
  std::optional<int> LastCompletedQuestId() const override;
  int HighestQuestId() const override;
  bool IsQuestAllowed(int id) const override { return id <= contentControl_->maxQuestAllowed; }
  std::optional<QuestSettings> TryGetQuestSettings(int id) const override;

  int CurrentQuestDay() const override;
  // The next rebuild clears this vector, so copy the pointers to keep the quests.
  const std::vector<QuestPtr>& CurrentDayQuests() const override { return currentDayQuests_; }
  bool IsQuestFirstOfDay(int id) const override { return days_.IsFirstOfDay(id); }
  bool IsQuestLastOfDay(int id) const override { return days_.IsLastOfDay(id); }
  // Until this is called the list still shows the finished day, even though the active quest
  // belongs to the next.
  void HandleEndOfNewDayAct() override { RebuildCurrentDayQuests(); }

  Event<> OnQuestPaid;  // the last word of a completion: all who follow it have heard of it

 private:
  bool TryRestoreActiveQuest();
  std::optional<QuestSettings> NextQuest() const;
  bool AreAllAllowedQuestsCompleted() const;
  void Offer(const std::optional<QuestSettings>& settings, bool isRestored = false);
  void SetActiveQuest(std::shared_ptr<QuestModel> quest);
  void JudgeReward();

  void SpendCosts(const QuestModel& quest);
  void RecordCompletion(const QuestModel& quest);

  std::optional<QuestDayEntrySettings> CurrentDay() const;
  void RebuildCurrentDayQuests();

  // Only activeQuestId is written here directly; completions go through completed_.
  QuestProgressData& data_;
  CompletedQuestTracker& completed_;
  const ISettings<QuestManagerSettings>& catalogue_;
  const ISettings<QuestContentControlSettings>& contentControl_;
  IWalletsProvider& wallets_;
  IAnalyticsManager& analytics_;
  IRewardManagerModel* rewards_ = nullptr;
  QuestDays days_;

  std::shared_ptr<QuestModel> activeQuest_;
  std::vector<QuestPtr> currentDayQuests_;  // models of their own, which never track
  bool anyRewardAvailable_ = false;
  // Belongs to the active quest alone and is cancelled when that is completed.
  Subscriptions activeQuestEvents_;
  Subscription limitChanges_;
};
