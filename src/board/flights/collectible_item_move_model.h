#pragma once

#include "board/flights/item_move_model.h"
#include "economy/collect_announcer.h"

// Gives a flight to everything that is announced as collected.
class CollectibleItemMoveModel : public ItemMoveModel {
 public:
  CollectibleItemMoveModel(ICoroutineRunner& runner, const ITimeProvider& time,
                           CollectAnnouncer& announcer);

  void CallMoveFinish() { OnMovementStopped.Raise(); }

  Event<CollectedItem, Flight> OnInstanceModelCreated;
  Event<CollectedItem, Flight> OnOrderInstanceModelCreated;
  Event<CollectedItem, Flight> OnRewardInstanceModelCreated;
  Event<CollectedSetback, Flight> OnSetbackInstanceModelCreated;
  Event<> OnMovementStopped;  // one flight, or the last particle of a burst, has arrived

 private:
  template <class Collected>
  void Relay(const Event<Collected>& announcement, const Event<Collected, Flight>& created);

  Subscriptions subscriptions_;
};
