/*
 * Gives a trigger's owner the screen as a turn that ends when it is dropped, and tells the queue
 * through OnFinished.
 */
#include "ui/priority_trigger.h"

#include <utility>

#include "base/log.h"

Subscription TurnEvent::Subscribe(std::function<void(PriorityTurn)> handler) const {
  return offers_.Subscribe([handler = std::move(handler)](PriorityTurn& turn, bool& isTaken) {
    handler(std::move(turn));
    // Set after the handler, so a throw leaves it false.
    isTaken = true;
  });
}

bool TurnEvent::Offer(PriorityTurn& turn) const {
  bool isTaken = false;
  offers_.Raise(turn, isTaken);
  return isTaken;
}

PriorityTrigger::~PriorityTrigger() {
  // Before the event, so that a turn dropped meanwhile no longer finds this object.
  EmptyRefs();
  OnFinished.Raise(*this);
}

void PriorityTrigger::TriggerEvent() {
  // Copied, since the handler may destroy this trigger.
  const PriorityTriggerType type = type_;
  const auto end = [self = Ref<PriorityTrigger>(this), number = turn_] {
    if (self) self->EndTurn(number);
  };
  PriorityTurn turn(end);
  if (OnTriggered.Offer(turn)) return;
  LogError("The turn of {} ends at once: its owner has not taken it", NameOf(type));
  end();
}

void PriorityTrigger::RaiseOnFinished() {
  ++turn_;
  OnFinished.Raise(*this);
}

void PriorityTrigger::EndTurn(int turn) {
  // If turn 0 was withdrawn, turn_ is 1, and dropping the old hold does nothing.
  if (turn == turn_) RaiseOnFinished();
}
