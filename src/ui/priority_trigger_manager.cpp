/*
 * Gives one trigger at a time its turn, the lowest type first. Registering a trigger or dropping
 * the last hold schedules a start for the end of the frame, while a finished turn starts the next
 * one at once. After End nothing is queued or started any more.
 */
#include "ui/priority_trigger_manager.h"

void PriorityTriggerManager::RegisterTrigger(IPriorityTrigger& trigger) {
  if (isEnded_) return;
  if (!queue_.contains(trigger.Type())) {
    const auto finish = [this](IPriorityTrigger& finished) { HandleTriggerFinished(finished); };
    queue_.emplace(trigger.Type(), Entry{&trigger, trigger.OnFinished.Subscribe(finish)});
  }
  if (!currentPlaying_) start_.Start(StartAtEndOfFrame(*this));
}

UIHold PriorityTriggerManager::HoldBack() {
  ++holds_;
  return UIHold([self = Ref(*this)] {
    // A hold can outlive the manager, so the reference is checked before the count is touched.
    if (self && --self->holds_ == 0 && !self->isEnded_) {
      self->start_.Start(StartAtEndOfFrame(*self));
    }
  });
}

std::optional<PriorityTriggerType> PriorityTriggerManager::First() const {
  if (currentPlaying_) return currentPlaying_->Type();
  return IsIdle() ? std::nullopt : std::optional(queue_.begin()->first);
}

void PriorityTriggerManager::End() {
  isEnded_ = true;
  queue_.clear();
  currentPlaying_ = nullptr;
}

Routine PriorityTriggerManager::StartAtEndOfFrame(PriorityTriggerManager& self) {
  co_await EndOfFrame();
  self.TryStartEvents();
}

void PriorityTriggerManager::TryStartEvents() {
  if (currentPlaying_ || queue_.empty() || holds_ > 0) return;
  currentPlaying_ = queue_.begin()->second.trigger;
  currentPlaying_->TriggerEvent();
}

void PriorityTriggerManager::HandleTriggerFinished(IPriorityTrigger& trigger) {
  // Erased before the next start, or the finished one would be picked again. A trigger that
  // finishes while it waits just leaves the queue.
  queue_.erase(trigger.Type());
  if (&trigger != currentPlaying_) return;
  currentPlaying_ = nullptr;
  TryStartEvents();
}
