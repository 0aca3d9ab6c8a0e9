/*
 * Keeps two queues of acts, one for the story and one for lessons, and hands their heads to the
 * director. Rewarded quests and special orders add entries, and a queue that has some asks the
 * popup queue for a turn. The head stays in its queue until the director reports its end; then the
 * next one starts, or the turn is given back if none is left. Initialize has to come before
 * RestoreSchedule, as it subscribes to the turns that the latter asks for.
 */
#include "story/acts/act_manager_model.h"

#include <algorithm>

#include "base/log.h"
#include "orders/special/special_orders_notifier_model.h"
#include "quests/quest_manager.h"
#include "story/acts/act_data.h"
#include "story/acts/act_director_model.h"
#include "story/acts/act_manager_utils.h"
#include "ui/priority_trigger_manager.h"

namespace {

// The list must not be empty. The entry is copied first, because erasing destroys it.
ActEntry TakeHeadAct(std::vector<ActEntry>& acts) {
  const ActEntry head = acts.front();
  acts.erase(acts.begin());
  return head;
}

// These two types play without black; TryStart passes the opposite of this as disableFade.
bool HasFades(ActType type) { return type != ActType::NewDayAct && type != ActType::TutorialAct; }

}  // namespace

ActManagerModel::ActManagerModel(ActManagerData& data, ActDirectorModel& director,
                                 const ActCatalogs& catalogs,
                                 const ISettings<QuestActTriggerSettings>& triggers,
                                 IQuestManagerModel& quests,
                                 SpecialOrdersNotifierModel& specialOrders,
                                 IPriorityTriggerManager& popupQueue)
    : data_(data),
      director_(director),
      catalogs_(catalogs),
      triggers_(triggers),
      quests_(quests),
      specialOrders_(specialOrders),
      popupQueue_(popupQueue),
      story_{data.schedule, PriorityTrigger(PriorityTriggerType::Act)},
      lessons_{data.tutorialSchedule, PriorityTrigger(PriorityTriggerType::Tutorial)} {}

void ActManagerModel::Initialize() {
  ResyncCompletedActs();
  const std::optional<ActType> unfinished = director_.UnfinishedActType();
  // AskForTurn holds one queue back while an act of the other is unfinished. If that act is no
  // longer queued, nothing would ever end the wait.
  if (unfinished && QueueOf(*unfinished).acts.empty()) director_.ForgetUnfinishedAct();

  subscriptions_ += quests_.OnQuestRewarded.Subscribe([this](int id) { QueueActsOfQuest(id); });
  subscriptions_ += director_.OnActCleanUp.Subscribe([this] { HandleActCleanUp(); });
  subscriptions_ += director_.OnActEnded.Subscribe([this] { HandleActEnded(); });
  // Raised after OnActEnded, when HandleActEnded has already tried to start the next act, so an
  // empty queue here has nothing more to play.
  subscriptions_ += director_.OnTriggerFinished.Subscribe(
      [this](ActType type) { ReleaseTurnIfEmpty(QueueOf(type)); });
  for (Queue* queue : {&story_, &lessons_}) {
    subscriptions_ += queue->trigger.OnTriggered.Subscribe(
        [this, queue](PriorityTurn turn) { TakeTurn(*queue, std::move(turn)); });
  }
  subscriptions_ += specialOrders_.OnSpecialOrderButtonClick.Subscribe(
      [this](int orderId) { QueueSpecialOrderAct(orderId, false); });
  subscriptions_ += specialOrders_.OnSpecialOrderCompleted.Subscribe(
      [this](int orderId) { QueueSpecialOrderAct(orderId, true); });
}

void ActManagerModel::RestoreSchedule() {
  // If an act was cut short, just the queue it stands in gets through; the other one asks again in
  // ReleaseTurnIfEmpty.
  AskForTurn(story_);
  AskForTurn(lessons_);
}

void ActManagerModel::Start(int actId, ActType type) {
  // Covers the act that is playing too, since it is still at the head of its queue.
  if (IsActScheduled(actId, type)) return;
  Queue& queue = QueueOf(type);
  // Added before the turn is asked for, because AskForTurn passes over an empty queue.
  queue.acts.push_back({actId, type});
  AskForTurn(queue);
}

bool ActManagerModel::IsActScheduled(int actId, ActType type) const {
  // Chosen as in QueueOf, which cannot be called from a const method.
  const Queue& queue = type == ActType::TutorialAct ? lessons_ : story_;
  return std::ranges::count(queue.acts, ActEntry{actId, type}) > 0;
}

// Speaks of the story queue alone; waiting lessons do not count.
bool ActManagerModel::HasActScheduled() const { return !story_.acts.empty(); }

int ActManagerModel::CurrentActId() const { return director_.CurrentActId(); }

std::optional<int> ActManagerModel::TryGetActIdFromQuestId(int questId) const {
  return triggers_->ActOfQuest(questId);
}

bool ActManagerModel::IsActComplete(ActId act) const {
  return data_.completedActs.Contains(ToInt(act));
}

std::optional<int> ActManagerModel::GetSelectedRestorationOption(ActId act) const {
  const int* option = data_.selectedRestorationOption.Find(ToInt(act));
  return option ? std::optional(*option) : std::nullopt;
}

std::vector<ActId> ActManagerModel::ActsWithRestorationOption() const {
  std::vector<ActId> acts;
  for (const auto& [actId, option] : data_.selectedRestorationOption) acts.push_back(ActId(actId));
  return acts;
}

void ActManagerModel::RegisterRestorationOption(ActId act, int option) {
  // A later choice for the same act replaces the earlier one.
  data_.selectedRestorationOption[ToInt(act)] = option;
}

ActManagerModel::Queue& ActManagerModel::QueueOf(ActType type) {
  return type == ActType::TutorialAct ? lessons_ : story_;
}

// The act of a quest is over exactly when its quest is, whatever the save says.
void ActManagerModel::ResyncCompletedActs() {
  // Built apart, as the old set is being walked. Acts that belong to no quest are kept from the
  // save; those of quests are worked out anew from the completed quests.
  OrderedSet<int> completed;
  for (const int actId : data_.completedActs) {
    if (!ActManagerUtils::IsQuestAct(actId)) completed.Add(actId);
  }
  for (const int questId : quests_.CompletedQuests()) {
    if (const std::optional<int> actId = TryGetActIdFromQuestId(questId)) completed.Add(*actId);
  }
  data_.completedActs = std::move(completed);
}

void ActManagerModel::QueueActsOfQuest(int questId) {
  const std::optional<int> actId = TryGetActIdFromQuestId(questId);
  if (!actId) return;
  // Queued before the act of the new day, so that the day changes after the quest's own act.
  Start(*actId, ActType::QuestAct);
  if (quests_.IsQuestLastOfDay(questId)) {
    Start(ActManagerUtils::GetNewDayActId(quests_.CurrentQuestDay()), ActType::NewDayAct);
  }
}

void ActManagerModel::QueueSpecialOrderAct(int orderId, bool isCompleted) {
  const int actId = ActManagerUtils::GetSpecialOrderActId(orderId, isCompleted);
  Start(actId, ActType::SpecialOrderAct);
  // By these two TellSpecialOrders recognises the act when it ends and knows which kind it was.
  data_.specialOrderActId = actId;
  data_.isSpecialOrderCompleted = isCompleted;
}

// The saved step belongs to the unfinished act, so the other queue waits until that one is over.
void ActManagerModel::AskForTurn(Queue& queue) {
  const std::optional<ActType> unfinished = director_.UnfinishedActType();
  // With a lesson unfinished, the story queue turns back here even if it has acts, and the lessons
  // go first.
  if (queue.acts.empty() || (unfinished && &QueueOf(*unfinished) != &queue)) return;
  popupQueue_.RegisterTrigger(queue.trigger);
}

void ActManagerModel::TakeTurn(Queue& queue, PriorityTurn turn) {
  // The queue holds the turn through all its acts, until ReleaseTurnIfEmpty resets it.
  queue.turn = std::move(turn);
  StartHead(queue);
  // If every entry was dropped, no act will end later to give the turn back, so it is checked at
  // once.
  ReleaseTurnIfEmpty(queue);
}

void ActManagerModel::StartHead(Queue& queue) {
  // TryStart in the condition does the starting; the body runs just for a head that has no act to
  // play. If the first two of three entries have none, both are dropped and the third starts.
  while (!director_.IsActPlaying() && !queue.acts.empty() && !TryStart(queue.acts.front())) {
    const ActEntry dropped = TakeHeadAct(queue.acts);
    LogError("Act settings not found for {} with id {}.", NameOf(dropped.actType), dropped.actId);
    // The saved step was meant for the dropped act; the next one has to begin at its first step.
    director_.ForgetUnfinishedAct();
    // Told as if the act had ended, so that neither side waits for it. It is not added to the
    // completed acts, though.
    TellSpecialOrders(dropped);
    TellQuests(dropped);
    OnActDropped.Raise(dropped.actId, dropped.actType);
  }
}

bool ActManagerModel::TryStart(const ActEntry& entry) {
  std::optional<ActSettings> act;
  // A lookup that throws counts as an act not found, so one bad entry does not hold up the queue.
  try {
    act = catalogs_.Find(entry.actId, entry.actType);
  } catch (...) {
    LogException(std::current_exception(), "looking for an act");
  }
  if (!act) return false;
  director_.Start(std::move(*act), entry.actType, !HasFades(entry.actType),
                  ActManagerUtils::IsMainTutorialAct(entry.actId));
  return true;
}

// Between two acts the screen goes black once.
void ActManagerModel::HandleActCleanUp() {
  const std::vector<ActEntry>& acts = QueueOf(director_.CurrentActType()).acts;
  // acts[0] is the one now ending, still in its place, so acts[1] is the one that follows.
  if (acts.size() > 1 && HasFades(acts[1].actType)) director_.LeaveBlack();
}

void ActManagerModel::HandleActEnded() {
  Queue& queue = QueueOf(director_.CurrentActType());
  // Taken off before the events below, so listeners no longer find it scheduled.
  const ActEntry ended = TakeHeadAct(queue.acts);
  TellSpecialOrders(ended);
  data_.completedActs.Add(ended.actId);
  // The quest is -1 for an act that no trigger names.
  OnActEnded.Raise(ended.actId, triggers_->QuestOfAct(ended.actId).value_or(-1));
  TellQuests(ended);
  // This runs inside the director's End, which then sees an act playing and does not lift the
  // black.
  StartHead(queue);
}

void ActManagerModel::ReleaseTurnIfEmpty(Queue& queue) {
  if (!queue.acts.empty()) return;
  // The other queue may have been held back by the act that is now over. It asks before this turn
  // is let go, so it is already registered by then.
  AskForTurn(&queue == &story_ ? lessons_ : story_);
  queue.turn = {};
}

void ActManagerModel::TellSpecialOrders(const ActEntry& ended) {
  if (data_.specialOrderActId != ended.actId) return;
  // The flag is cleared in both cases, but the id is forgotten just when the order was completed.
  const bool isCompleted = std::exchange(data_.isSpecialOrderCompleted, false);
  if (isCompleted) data_.specialOrderActId.reset();
  specialOrders_.NotifyActEnd(isCompleted);
}

void ActManagerModel::TellQuests(const ActEntry& ended) {
  if (ended.actType == ActType::NewDayAct) quests_.HandleEndOfNewDayAct();
}
