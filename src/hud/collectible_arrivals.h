#pragma once

#include "base/event.h"

// How the bars hear that something has flown to them; one for the game session. Whoever shows the
// flights raises all three.
struct CollectibleArrivals {
  Event<int> OnMovementStarted;  // something has set off: the category of its item
  // The first particle of a burst has landed: the category of its item, the amount, and the
  // seconds of the burst from and until which a counter may roll.
  Event<int, int, float, float> OnDynamicUpdateSet;
  Event<int> OnMovementFinished;  // all of a flight has landed: the category of its item
};
