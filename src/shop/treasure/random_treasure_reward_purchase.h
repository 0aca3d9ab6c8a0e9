#pragma once

#include "base/event.h"
#include "base/geometry.h"
#include "base/ref.h"
#include "shop/sales/sale_counter.h"

class CollectAnnouncer;
class RandomTreasureTriggerModel;
struct TreasureReward;

// Sells what the treasure offers. It flies from the point of the world that is given.
class RandomTreasureRewardPurchase : public Referable {
 public:
  RandomTreasureRewardPurchase(RandomTreasureTriggerModel& trigger, const SaleCounter& counter,
                               CollectAnnouncer& announcer)
      : trigger_(trigger), counter_(counter), announcer_(announcer) {}

  [[nodiscard]] bool PurchaseByCurrency(int itemId, Vec3 position);  // false: refused
  void PurchaseByAds(int itemId, Vec3 position);

  Event<const TreasureReward&> OnGranted;

 private:
  const TreasureReward* Find(int itemId) const;
  void Grant(const TreasureReward& treasure, Vec3 position);

  RandomTreasureTriggerModel& trigger_;
  const SaleCounter counter_;
  CollectAnnouncer& announcer_;
};
