#pragma once

#include "base/event.h"

// Tells the rest of the game what has happened on the board.
class IBoardChangeNotifierModel {
 public:
  virtual ~IBoardChangeNotifierModel() = default;
  Event<> OnBoardUpdated;  // after each change
};
