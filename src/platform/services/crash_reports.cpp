/*
 * Gathers the user, keys and latest log lines under a mutex, and stores them with each logged
 * exception in a file of the backend's app. LogException copies this state on the calling thread
 * and leaves the file to a worker, so the caller does not wait for it.
 */
#include "platform/services/crash_reports.h"

#include <vector>

#include "base/fields.h"
#include "base/json.h"
#include "base/logged_exception.h"
#include "platform/services/backend_app.h"

namespace {
constexpr const char* kReportsFile = "crash-reports.json";
constexpr size_t kMostReports = 50;
constexpr size_t kMostLines = 64;

struct CrashReport {
  DateTime time = {};
  std::string userId = {};
  std::string error = {};
  std::string stackTrace = {};
  OrderedMap<std::string, std::string> keys = {};
  std::vector<std::string> lines = {};

  bool operator==(const CrashReport&) const = default;
  static constexpr auto fields =
      Fields(Field{"time", &CrashReport::time}, Field{"userId", &CrashReport::userId},
             Field{"error", &CrashReport::error}, Field{"stackTrace", &CrashReport::stackTrace},
             Field{"keys", &CrashReport::keys}, Field{"lines", &CrashReport::lines});
};

std::string StackTraceOf(const std::exception_ptr& exception) {
  // Throwing it again is the way to learn its type; other types carry no trace.
  try {
    std::rethrow_exception(exception);
  } catch (const Error& error) {
    return error.StackTrace();
  } catch (const LoggedException& error) {
    return error.stackTrace;
  } catch (...) {
    return "";
  }
}

void Keep(const BackendApp& app, CrashReport report) {
  // Held from reading to writing, or two processes could start from the same list and the later
  // one would drop the other's report.
  const BackendApp::Lock lock(app);
  const auto text = app.Read(kReportsFile);
  auto reports = text ? FromJson<std::vector<CrashReport>>(*text) : std::vector<CrashReport>();
  // Makes room by dropping the oldest: 50 become 49, and the new one makes 50 again.
  if (reports.size() >= kMostReports) reports.erase(reports.begin());
  // The time of storing, by the backend's clock.
  report.time = app.clock();
  reports.push_back(std::move(report));
  app.Write(kReportsFile, ToJson(reports, JsonForm::Indented));
}
}  // namespace

void LocalCrashReports::SetUserId(const std::string& id) {
  const std::lock_guard guard(lock_);
  userId_ = id;
}

void LocalCrashReports::SetCustomKey(const std::string& key, const std::string& value) {
  const std::lock_guard guard(lock_);
  keys_[key] = value;
}

void LocalCrashReports::Log(const std::string& line) {
  const std::lock_guard guard(lock_);
  // The oldest line goes first, so a report has the last 64.
  if (lines_.size() >= kMostLines) lines_.pop_front();
  lines_.push_back(line);
}

void LocalCrashReports::LogException(const std::exception_ptr& error) {
  CrashReport report;
  report.error = Describe(error);
  report.stackTrace = StackTraceOf(error);
  {
    // Held just for the copies, so that other threads can go on logging.
    const std::lock_guard guard(lock_);
    report.userId = userId_;
    report.keys = keys_;
    report.lines.assign(lines_.begin(), lines_.end());
  }
  // Captures the app and not this object, which may be gone by then. While the app is offline or
  // failing, the job ends before Keep and the report is not stored.
  app_.Post([&app = app_, report = std::move(report)] { Keep(app, report); });
}
