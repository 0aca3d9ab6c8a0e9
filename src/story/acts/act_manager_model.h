#pragma once

#include <optional>
#include <vector>

#include "base/event.h"
#include "config/settings.h"
#include "map/act_records.h"
#include "progress/act_state.h"
#include "ui/priority_trigger.h"

class ActCatalogs;
class ActDirectorModel;
class IPriorityTriggerManager;
class IQuestManagerModel;
class SpecialOrdersNotifierModel;
struct ActEntry;
struct ActManagerData;
struct QuestActTriggerSettings;

// Where the story is entered: acts wait here until the popup queue gives them their turn.
class IActManagerModel : public IActRecords {
 public:
  // Queues it, unless it waits already. One that is over can be played again.
  virtual void Start(int actId, ActType type) = 0;

  virtual bool IsActScheduled(int actId, ActType type) const = 0;  // it waits, or plays
  virtual bool HasActScheduled() const = 0;  // the acts of lessons do not count
  virtual int CurrentActId() const = 0;      // -1 while none plays
  virtual std::optional<int> TryGetActIdFromQuestId(int questId) const = 0;

  Event<int, int> OnActEnded;        // the act, recorded by now, and its quest or -1
  Event<int, ActType> OnActDropped;  // its catalog lacks it; it is not recorded
};

class ActManagerModel final : public IActManagerModel {
 public:
  ActManagerModel(ActManagerData& data, ActDirectorModel& director, const ActCatalogs& catalogs,
                  const ISettings<QuestActTriggerSettings>& triggers, IQuestManagerModel& quests,
                  SpecialOrdersNotifierModel& specialOrders, IPriorityTriggerManager& popupQueue);

  void Initialize();
  void RestoreSchedule();  // once the map is seen: what the save holds goes on

  void Start(int actId, ActType type) override;
  bool IsActScheduled(int actId, ActType type) const override;
  bool HasActScheduled() const override;
  int CurrentActId() const override;
  std::optional<int> TryGetActIdFromQuestId(int questId) const override;

  bool IsActComplete(ActId act) const override;
  std::optional<int> GetSelectedRestorationOption(ActId act) const override;
  std::vector<ActId> ActsWithRestorationOption() const override;
  void RegisterRestorationOption(ActId act, int option) override;

 private:
  // It keeps its turn for as long as it has acts, so they play back to back.
  struct Queue {
    std::vector<ActEntry>& acts;
    PriorityTrigger trigger;
    PriorityTurn turn = {};
  };

  Queue& QueueOf(ActType type);
  void ResyncCompletedActs();
  void QueueActsOfQuest(int questId);
  void QueueSpecialOrderAct(int orderId, bool isCompleted);

  void AskForTurn(Queue& queue);
  void TakeTurn(Queue& queue, PriorityTurn turn);
  void StartHead(Queue& queue);
  bool TryStart(const ActEntry& entry);
  void HandleActCleanUp();
  void HandleActEnded();
  void ReleaseTurnIfEmpty(Queue& queue);

  void TellSpecialOrders(const ActEntry& ended);
  void TellQuests(const ActEntry& ended);

  ActManagerData& data_;
  ActDirectorModel& director_;
  const ActCatalogs& catalogs_;
  const ISettings<QuestActTriggerSettings>& triggers_;
  IQuestManagerModel& quests_;
  SpecialOrdersNotifierModel& specialOrders_;
  IPriorityTriggerManager& popupQueue_;
  Queue story_;
  Queue lessons_;
  Subscriptions subscriptions_;
};
