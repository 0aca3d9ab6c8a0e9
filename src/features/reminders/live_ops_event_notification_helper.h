#pragma once

#include <optional>

#include "base/date_time.h"

class LiveOpsDateNotifierModel;
class LiveOpsManagerModel;

// How long it is until a live event begins, or ends, as the reminders ask; none: nothing will.
class LiveOpsEventNotificationHelper {
 public:
  LiveOpsEventNotificationHelper(const LiveOpsManagerModel& liveOps,
                                 const LiveOpsDateNotifierModel& calendar)
      : liveOps_(liveOps), calendar_(calendar) {}

  std::optional<TimeSpan> NextEventStart() const;
  std::optional<TimeSpan> NextEventEnd() const;

 private:
  const LiveOpsManagerModel& liveOps_;
  const LiveOpsDateNotifierModel& calendar_;
};
