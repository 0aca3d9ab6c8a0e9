#include "analytics/analytics_crash_handler.h"

#include "analytics/analytics.h"
#include "base/logged_exception.h"

// A game in which so much goes wrong has told enough.
static constexpr size_t kMostExceptions = 200;

AnalyticsCrashHandler::AnalyticsCrashHandler(IAnalyticsManager& analytics)
    : analytics_(analytics), log_([this](const LogEntry& entry) { HandleLogMessage(entry); }) {}

void AnalyticsCrashHandler::HandleLogMessage(const LogEntry& entry) {
  if (entry.level != LogLevel::Exception || !IsNew(entry)) return;
  analytics_.LogException(std::make_exception_ptr(LoggedException(entry)),
                          "Possible uncaught LogException!");
}

// Not every exception knows where it was thrown; those differ by what they say.
bool AnalyticsCrashHandler::IsNew(const LogEntry& entry) {
  const std::lock_guard guard(lock_);
  if (exceptions_.size() >= kMostExceptions) return false;
  return exceptions_.insert(entry.stackTrace.empty() ? entry.text : entry.stackTrace).second;
}
