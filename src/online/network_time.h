#pragma once

#include "base/date_time.h"
#include "base/task.h"

// Somewhere in the network that knows the time.
class INetworkTimeProvider {
 public:
  virtual ~INetworkTimeProvider() = default;
  virtual Task<DateTime> GetNetworkTimeUtcAsync() = 0;
  virtual bool CanBeAsked() const { return true; }  // false: not set up, which is no failure
};
