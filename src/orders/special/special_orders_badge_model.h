#pragma once

#include "hud/badge_manager_model.h"

// The button on the map. Nobody can show it unless a special order waits.
class SpecialOrdersBadgeModel : public IBadgeModel {
 public:
  BadgeId Id() const override { return BadgeId::SpecialOrders; }
  BadgeLocation Location() const override { return BadgeLocation::World; }
  void Initialize() override { SetActive(true); }
  void SetActive(bool isActive) override { IBadgeModel::SetActive(isActive && isOrderWaiting_); }

  void SetOrderWaiting(bool isWaiting) {
    isOrderWaiting_ = isWaiting;
    SetActive(true);
  }

 private:
  bool isOrderWaiting_ = false;
};
