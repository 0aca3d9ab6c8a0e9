/*
 * Stands between the world badge and the dash event: icon, notification and both ways to open it
 * go through Weekend(). That asks the scope for the model at each use, so the constructor needs
 * only the scope, which must outlive the badge.
 */
#pragma once

#include "events/dash/dash_event_model.h"
#include "events/event_badge_model.h"

class DashEventBadgeModel final : public EventBadgeModel {
 public:
  explicit DashEventBadgeModel(Scope& map)
      : EventBadgeModel(BadgeId::DashEvent, BadgeLocation::World), map_(map) {}

  // He has not joined yet, or there is something to take.
  bool IsNotificationActive() const override {
    return CurrentEventStatus() == EventStatus::Pending || Weekend().HasClaimableRewards();
  }
  int IconItemId() const override { return Weekend().CollectibleId(); }
  BaseEventModel& GetEvent() const override { return Weekend(); }
  DashEventModel& Weekend() const { return map_.Get<DashEventModel>(); }

 protected:
  void OpenPreview() override { Weekend().PreviewEventBadgeButtonInteract(); }
  void OpenEvent() override { Weekend().ActiveEventBadgeButtonInteract(); }

 private:
  Scope& map_;
};
