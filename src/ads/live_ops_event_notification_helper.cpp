/*
 * Keeps start and end dates by live-op id and scans them all on each question, so the answers
 * follow the clock without any upkeep as dates pass.
 */
#include "ads/live_ops_event_notification_helper.h"

#include "toolkit/clocks.h"

static void KeepEarlier(std::optional<DateTime>& earliest, DateTime time) {
  if (!earliest || time < *earliest) earliest = time;
}

void LiveOpsEventNotificationHelper::RegisterLiveOp(int liveOpsUid, DateTime start, DateTime end) {
  liveOps_[liveOpsUid] = {start, end};
}

std::optional<DateTime> LiveOpsEventNotificationHelper::NextEventStart() const {
  const DateTime now = clock_.UtcNow();
  std::optional<DateTime> next;
  for (const auto& [uid, dates] : liveOps_) {
    // Strictly later: a live-op that begins at this very moment no longer counts as next.
    if (dates.start > now) KeepEarlier(next, dates.start);
  }
  return next;
}

std::optional<DateTime> LiveOpsEventNotificationHelper::NextEventEnd() const {
  const DateTime now = clock_.UtcNow();
  std::optional<DateTime> next;
  for (const auto& [uid, dates] : liveOps_) {
    if (dates.end > now) KeepEarlier(next, dates.end);
  }
  return next;
}
