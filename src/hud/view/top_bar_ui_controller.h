#pragma once

#include "base/event.h"

class IBoardChangeModel;
class IBoardModel;
class IFeatureUnlockModel;
class PersistentUIController;
class ShopStateProvider;

// Tells the top bar what happens on one map. When the board or the shop closes, nothing more is
// going to land: the counters show all that they have held back.
class TopBarUIController {
 public:
  TopBarUIController(const IBoardModel& board, const IBoardChangeModel& boards,
                     const ShopStateProvider& shop, const IFeatureUnlockModel& unlocks,
                     PersistentUIController& topBar)
      : board_(board), boards_(boards), shop_(shop), unlocks_(unlocks), topBar_(topBar) {}

  void Initialize();

 private:
  const IBoardModel& board_;
  const IBoardChangeModel& boards_;
  const ShopStateProvider& shop_;
  const IFeatureUnlockModel& unlocks_;
  PersistentUIController& topBar_;
  Subscriptions subscriptions_;
};
