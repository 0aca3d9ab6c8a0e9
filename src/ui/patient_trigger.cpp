/*
 * Passes a turn from the queue on to its listener if no screen is open, and otherwise queues again
 * after a closing.
 */
#include "ui/patient_trigger.h"

#include <utility>

#include "ui/closeable_ui_manager.h"
#include "ui/priority_trigger_manager.h"

PatientTrigger::PatientTrigger(PriorityTriggerType type, IPriorityTriggerManager& queue,
                               const ICloseableUIManager& screens)
    : queue_(queue),
      screens_(screens),
      trigger_(type),
      turns_(trigger_.OnTriggered.Subscribe(
          [this](PriorityTurn turn) { HandleTurn(std::move(turn)); })) {}

void PatientTrigger::Register() { queue_.RegisterTrigger(trigger_); }

void PatientTrigger::HandleTurn(PriorityTurn turn) {
  if (screens_.AnyCloseableOpen()) {
    closings_ = screens_.OnClosed.Subscribe([this] { Register(); });
    // The turn is dropped on return, which ends it and lets the queue go on.
    return;
  }
  // Otherwise later closings would register it again.
  closings_ = {};
  OnTriggered.Offer(turn);
}
