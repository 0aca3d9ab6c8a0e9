#pragma once

#include "base/event.h"

// Whoever has a thing for the player that comes from a special store shows it here for a moment.
struct SpecialStoreToastUIModel {
  void CallToast(int itemId) const { OnToastCalled.Raise(itemId); }
  void RaiseAnimationFinished() const { OnAnimationFinished.Raise(); }

  Event<int> OnToastCalled;  // the item
  Event<> OnAnimationFinished;
};
