#pragma once

#include "hud/badge_manager_model.h"

// The button on the map, while a special order waits.
class SpecialOrdersBadgeModel : public IBadgeModel {
 public:
  SpecialOrdersBadgeModel() : IBadgeModel(BadgeId::SpecialOrders) {}

  void SetOrderWaiting(bool isWaiting) {
    isOrderWaiting_ = isWaiting;
    Update();
  }

 private:
  bool HasSomething() const override { return isOrderWaiting_; }

  bool isOrderWaiting_ = false;
};
