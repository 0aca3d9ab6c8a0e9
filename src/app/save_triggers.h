#pragma once

#include "base/event.h"

class Scope;

// The one list of what asks for a save: all that changes the player's belongings, or his place in
// the story. A feature that gives or takes in yet another way adds its event there; what it forgets
// is named by UnsavedChanges.*.
class SaveTriggers {
 public:
  explicit SaveTriggers(Scope& models) : models_(models) {}

  void Initialize();  // when all models of the map are made

 private:
  Scope& models_;
  Subscriptions subscriptions_;
};
