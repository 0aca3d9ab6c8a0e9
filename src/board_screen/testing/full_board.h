#pragma once

#include "base/scope.h"

class Engine;
class Object;

// The board's screen as it looks some days into the game, without a game behind it.
class FullBoard {
 public:
  explicit FullBoard(Engine& engine);
  ~FullBoard();

  Object& AddFlyingItem();

 private:
  Engine& engine_;
  Scope application_;
  Object& root_;
};
