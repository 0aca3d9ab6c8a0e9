#pragma once

#include <optional>

#include "base/date_time.h"

// Is told by the live-ops of a map when they begin and end, so that the player can be reminded.
class ILiveOpsEventNotificationHelper {
 public:
  virtual ~ILiveOpsEventNotificationHelper() = default;

  // Both in UTC. New dates for the same live-op take the place of the old ones.
  virtual void RegisterLiveOp(int liveOpsUid, DateTime start, DateTime end) = 0;
  virtual void ForgetLiveOp(int liveOpsUid) = 0;  // it has ended, maybe early

  // As it is now; none when nothing will begin, or end, any more.
  virtual std::optional<DateTime> NextEventStart() const = 0;
  virtual std::optional<DateTime> NextEventEnd() const = 0;
};
