#pragma once

#include "ui/priority_trigger.h"

class ICloseableUIManager;
class IPriorityTriggerManager;

// The place in the popup queue of something that can wait: while a screen is open it leaves its
// turn to the others, and asks anew when one has closed.
class PatientTrigger {
 public:
  PatientTrigger(PriorityTriggerType type, IPriorityTriggerManager& queue,
                 const ICloseableUIManager& screens);

  void Register();
  TurnEvent OnTriggered;

 private:
  void HandleTurn(PriorityTurn turn);

  IPriorityTriggerManager& queue_;
  const ICloseableUIManager& screens_;
  PriorityTrigger trigger_;
  Subscription turns_;
  Subscription closings_;
};
