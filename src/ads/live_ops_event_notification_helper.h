/*
 * Remembers the dates of live-ops by id and works out from the clock, at each call, which start or
 * end comes next.
 */
#pragma once

#include "ads/live_ops_notifications.h"
#include "base/ordered_map.h"

class IDateTimeProvider;

class LiveOpsEventNotificationHelper : public ILiveOpsEventNotificationHelper {
 public:
  explicit LiveOpsEventNotificationHelper(const IDateTimeProvider& clock) : clock_(clock) {}

  void RegisterLiveOp(int liveOpsUid, DateTime start, DateTime end) override;
  void ForgetLiveOp(int liveOpsUid) override { liveOps_.Remove(liveOpsUid); }
  std::optional<DateTime> NextEventStart() const override;
  std::optional<DateTime> NextEventEnd() const override;

 private:
  struct Dates {
    DateTime start;
    DateTime end;
  };

  /* Held by reference, so the clock must outlive the helper. */
  const IDateTimeProvider& clock_;
  OrderedMap<int, Dates> liveOps_;
};
