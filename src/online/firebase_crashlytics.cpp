/*
 * Passes the user id, metadata, exceptions and log lines on to the crash report service. Until
 * Initialize has found that service, the id and the metadata are kept, while exceptions are not.
 * Initialize sends the id first, then the kept pairs in the order in which they came.
 */
#include "online/firebase_crashlytics.h"

#include "base/log.h"
#include "platform/services/backend_app.h"
#include "platform/services/crash_reports.h"

namespace {
const char* KindOf(LogLevel level) {
  switch (level) {
    case LogLevel::Info:
      return "Log";
    case LogLevel::Warning:
      return "Warning";
    default:
      return "Error";
  }
}
}  // namespace

FirebaseCrashlytics::FirebaseCrashlytics() = default;
FirebaseCrashlytics::~FirebaseCrashlytics() = default;

void FirebaseCrashlytics::Initialize(BackendApp& app) {
  reports_ = &app.Get<ICrashReports>();
  log_ = std::make_unique<LogListener>([reports = reports_](const LogEntry& entry) {
    // Exceptions reach the reports through LogException(), so their log entries are left out here.
    if (entry.level == LogLevel::Exception) return;
    reports->Log(std::string(KindOf(entry.level)) + ": " + entry.text);
  });
  if (!userId_.empty()) reports_->SetUserId(userId_);
  // The exchange leaves the queue empty, so each pair is sent once.
  for (const auto& [key, value] : std::exchange(metadataQueue_, {})) {
    reports_->SetCustomKey(key, value);
  }
}

void FirebaseCrashlytics::AddMetadata(const std::string& key, const std::string& value) {
  if (reports_) return reports_->SetCustomKey(key, value);
  metadataQueue_.emplace_back(key, value);
}

void FirebaseCrashlytics::LogException(const std::exception_ptr& exception) {
  if (reports_) reports_->LogException(exception);
}

void FirebaseCrashlytics::SetUserId(const std::string& id) {
  userId_ = id;
  if (reports_) reports_->SetUserId(id);
}
