/*
 * Subscribes to the announcer's four events and answers each with a new flight for the matching
 * event here, or, if nobody listens there, with a bare notice that movement has stopped.
 */
#include "board/flights/collectible_item_move_model.h"

CollectibleItemMoveModel::CollectibleItemMoveModel(ICoroutineRunner& runner,
                                                   const ITimeProvider& time,
                                                   CollectAnnouncer& announcer)
    : ItemMoveModel(runner, time) {
  Relay(announcer.OnItemCollected, OnInstanceModelCreated);
  Relay(announcer.OnOrderItemCollected, OnOrderInstanceModelCreated);
  Relay(announcer.OnRewardItemCollected, OnRewardInstanceModelCreated);
  Relay(announcer.OnChoiceSetbackCollected, OnSetbackInstanceModelCreated);
}

template <class Collected>
void CollectibleItemMoveModel::Relay(const Event<Collected>& announcement,
                                     const Event<Collected, Flight>& created) {
  subscriptions_ += announcement.Subscribe([this, &created](const Collected& collected) {
    if (created.HasListeners()) {
      created.Raise(collected, CreateNewInstanceModel(kCollectibleFlight));
    } else {
      // Put off by a frame, so that whoever subscribes right after the collecting still hears it.
      InNextFrame([this] { CallMoveFinish(); });
    }
  });
}
