#pragma once

#include <mutex>
#include <set>
#include <string>

#include "base/log.h"

class IAnalyticsManager;

// Reports whatever exception is logged, once for each place where it was thrown.
class AnalyticsCrashHandler {
 public:
  explicit AnalyticsCrashHandler(IAnalyticsManager& analytics);

 private:
  void HandleLogMessage(const LogEntry& entry);  // any thread
  bool IsNew(const LogEntry& entry);

  IAnalyticsManager& analytics_;
  std::mutex lock_;
  std::set<std::string> exceptions_;
  LogListener log_;
};
