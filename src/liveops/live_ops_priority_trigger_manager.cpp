/*
 * Lets the windows of all live events share one turn in the popup queue. RegisterTrigger puts a
 * window among the waiting ones and asks for the turn, or uses the one it has. StartNext then
 * opens the lowest uid, and each finish leads to the next until none waits and the turn is given
 * back.
 */
#include "liveops/live_ops_priority_trigger_manager.h"

LiveOpsPriorityTriggerManager::LiveOpsPriorityTriggerManager(IPriorityTriggerManager& queue,
                                                             ICoroutineRunner& runner)
    : queue_(queue),
      start_(runner),
      turns_(trigger_.OnTriggered.Subscribe([this](PriorityTurn turn) {
        turn_ = std::move(turn);
        StartNext();
      })) {}

void LiveOpsPriorityTriggerManager::RegisterTrigger(int eventId, IPriorityTrigger& trigger) {
  const auto known = waiting_.find(eventId);
  // The same trigger may register again and keep playing. Only a different one ends the old entry
  // first.
  if (known != waiting_.end() && known->second.trigger != &trigger) HandleFinished(eventId);
  const auto finish = [this, eventId](IPriorityTrigger&) { HandleFinished(eventId); };
  waiting_.insert_or_assign(eventId, Entry{&trigger, trigger.OnFinished.Subscribe(finish)});
  if (turn_) {
    start_.Start(StartAtEndOfFrame(*this));
  } else {
    queue_.RegisterTrigger(trigger_);
  }
}

void LiveOpsPriorityTriggerManager::HandleFinished(int eventId) {
  waiting_.erase(eventId);
  if (currentPlaying_ == eventId) currentPlaying_.reset();
  if (turn_ && !currentPlaying_) start_.Start(StartAtEndOfFrame(*this));
}

Routine LiveOpsPriorityTriggerManager::StartAtEndOfFrame(LiveOpsPriorityTriggerManager& self) {
  // Windows registered within one frame are all in the map before the lowest uid is picked.
  co_await EndOfFrame();
  self.StartNext();
}

void LiveOpsPriorityTriggerManager::StartNext() {
  if (currentPlaying_) return;
  if (waiting_.empty()) {
    turn_ = {};
    return;
  }
  const auto& [eventId, entry] = *waiting_.begin();
  currentPlaying_ = eventId;
  entry.trigger->TriggerEvent();
}
