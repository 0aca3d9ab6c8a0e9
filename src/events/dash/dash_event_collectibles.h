#pragma once

#include "base/scope.h"
#include "events/dash/dash_event_model.h"
#include "items/collectibles/event_collectibles.h"

// The clovers on the board ask for their event only when they are collected: they are there long
// before it.
class DashEventCollectibles final : public IEventCollectibles {
 public:
  explicit DashEventCollectibles(Scope& map) : map_(map) {}

  bool IsDashInProgress() const override { return Event().IsEventInProgress(); }
  int GetDashPoints(int itemLevel) const override { return Event().GetDashPoints(itemLevel); }
  void CollectEventItem(int itemLevel) override { Event().CollectEventItem(itemLevel); }

 private:
  DashEventModel& Event() const { return map_.Get<DashEventModel>(); }

  Scope& map_;
};
