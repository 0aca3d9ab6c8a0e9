#pragma once

#include "base/event.h"

class Scope;

// Asks for a save after what changes the player's belongings or his place in the story, but no
// cell of the board. A feature that gives or takes in yet another way adds its event here.
class SaveTriggers {
 public:
  explicit SaveTriggers(Scope& models) : models_(models) {}

  void Initialize();  // when all models of the map are made

 private:
  Scope& models_;
  Subscriptions subscriptions_;
};
