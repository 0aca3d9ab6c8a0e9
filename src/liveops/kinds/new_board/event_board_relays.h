#pragma once

#include "base/event.h"
#include "base/geometry.h"

// Lets the developers' panel drive every running event that has a board.
struct LiveOpsDebuggerHelperModel {
  Event<> OnBoardEventTradeInteract;
  Event<> OnBoardEventAlternativeSourceInteract;
  Event<> OnBoardEventScrolling;
  Event<int> OnBoardEventProgressionRewardPointsEarned;
  Event<int> OnBoardEventResourcePointsEarned;
  Event<int> OnBoardEventAlternativeSourceChargesEarned;
};

// Tells the screen what an order has paid for an event's board: the item, how many, and where the
// order's card was.
struct LiveOpsItemToastListener {
  Event<int, int, Vec2> OnItemRewarded;
};
