/*
 * Connects the findings event to its badge on the world map: the badge has something while the
 * event is ready, and a tap opens the event's screen. The model is looked up in the scope at each
 * call, not kept.
 */
#pragma once

#include "events/event_badge_model.h"
#include "events/findings/findings_event_model.h"

// It is not announced.
class FindingsEventBadgeModel final : public EventBadgeModel {
 public:
  explicit FindingsEventBadgeModel(Scope& map)
      : EventBadgeModel(BadgeId::FindingsEvent, BadgeLocation::World), map_(map) {}

  BaseEventModel& GetEvent() const override { return map_.Get<FindingsEventModel>(); }

 protected:
  bool HasSomething() const override { return GetEvent().IsEventReady(); }
  void OpenEvent() override { map_.Get<FindingsEventModel>().ActiveEventBadgeButtonInteract(); }

 private:
  Scope& map_;
};
