/*
 * Takes reports and sends them on the main thread. SendEvent and SendFirebaseEvent pass through
 * OnMainThread, which runs the report inside SendSafeEvent, so what it throws is logged and does
 * not reach the caller. Whether events may be sent is asked there, when the report runs.
 * DispatchEvent then spreads a named event over its sinks: the engine services and Firebase by
 * calls, Singular and Facebook by events that others listen to. LogException describes the
 * exception first and then takes the same way.
 */
#include "analytics/analytics_manager.h"

#include <boost/core/demangle.hpp>

#include "analytics/firebase_analytics_manager.h"
#include "base/error.h"
#include "base/log.h"
#include "base/logged_exception.h"
#include "base/main_thread.h"
#include "online/user.h"
#include "persistence/persistence.h"

namespace {

constexpr const char* kLogException = "LogException";
constexpr size_t kLongestTrace = 500;

// Marks a thread that is telling of an exception. If that fails, it is logged; whoever tells of
// what is logged would do so again, which fails again, without end.
class TellingOfException {
 public:
  TellingOfException() { isUnderWay_ = true; }
  ~TellingOfException() { isUnderWay_ = false; }
  TellingOfException(const TellingOfException&) = delete;
  static bool IsUnderWay() { return isUnderWay_; }

 private:
  // One mark for each thread, so an exception on another thread is still told meanwhile.
  static thread_local bool isUnderWay_;
};
thread_local bool TellingOfException::isUnderWay_ = false;

struct Thrown {
  // Stays for a null pointer and for what is thrown without being a std::exception.
  std::string type = "unknown exception";
  std::string stackTrace;
};

Thrown LookAt(const std::exception_ptr& exception) {
  Thrown thrown;
  try {
    // Rethrowing gives access to the type; a null pointer must be kept out, as rethrowing it is
    // undefined.
    if (exception) std::rethrow_exception(exception);
  } catch (const std::exception& error) {
    thrown.type = boost::core::demangle(typeid(error).name());
    if (const auto* ours = dynamic_cast<const Error*>(&error)) {
      thrown.stackTrace = ours->StackTrace();
    } else if (const auto* logged = dynamic_cast<const LoggedException*>(&error)) {
      thrown.stackTrace = logged->stackTrace;
    }
  } catch (...) {
  }
  return thrown;
}

}  // namespace

AnalyticsManager::AnalyticsManager(MainThread& mainThread, IPersistence& persistence,
                                   IAnalyticsServices& services, FirebaseAnalyticsManager& firebase,
                                   const IDateTimeProvider& deviceClock,
                                   const SemanticVersion& applicationVersion)
    : mainThread_(mainThread),
      persistence_(persistence),
      services_(services),
      firebase_(firebase),
      deviceClock_(deviceClock),
      applicationVersion_(applicationVersion),
      self_(std::make_shared<AnalyticsManager*>(this)) {}

void AnalyticsManager::SetUser(const User& user) { user_ = user; }

// A migration stops everybody. Otherwise a developer needs debugCanSendEvents_, and without a
// detection model the player counts as no developer.
bool AnalyticsManager::CanSendEvents() const {
  if (persistence_.Migration().IsMigrationInProgress()) return false;
  return !developerDetection_ || !developerDetection_->IsDeveloper() || debugCanSendEvents_;
}

void AnalyticsManager::SendSafeEvent(const std::function<void()>& event) {
  try {
    event();
  } catch (...) {
    ::LogException(std::current_exception(), "analytics event");
  }
}

// The save, the counters and the models belong to the main thread.
void AnalyticsManager::OnMainThread(std::function<void()> report) {
  // A report that is still queued when the manager is gone finds self_ expired and is skipped,
  // which is why reports may capture this.
  mainThread_.Schedule([self = std::weak_ptr(self_), report = std::move(report)] {
    if (const auto manager = self.lock()) (*manager)->SendSafeEvent(report);
  });
}

void AnalyticsManager::SendEvent(std::string name, Sinks sinks, Build build) {
  OnMainThread([this, name = std::move(name), sinks, build = std::move(build)] {
    if (!CanSendEvents()) return;
    AnalyticsParameters parameters;
    // Built after the check, so an event that may not be sent costs no building; without a Build,
    // no identification is added either.
    if (build) {
      parameters = build(statistics_);
      AddIdentification(parameters);
    }
    DispatchEvent(name, sinks, parameters);
  });
}

void AnalyticsManager::SendFirebaseEvent(std::string name, AnalyticsParameters parameters) {
  OnMainThread([this, name = std::move(name), parameters = std::move(parameters)] {
    if (CanSendEvents()) firebase_.SendFirebaseEvent(name, parameters);
  });
}

void AnalyticsManager::AddIdentification(AnalyticsParameters& parameters) const {
  const std::string lastKnown = persistence_.GetLastKnownUserId();
  // The saved id wins; the user is asked when it is empty, and with neither the id goes out empty.
  parameters["user_id"] = lastKnown.empty() && user_ ? user_->UserId() : lastKnown;
  parameters["version_number"] = applicationVersion_.ToString();
}

void AnalyticsManager::DispatchEvent(const std::string& name, Sinks sinks,
                                     const AnalyticsParameters& parameters) {
  if (Contains(sinks, Sinks::Engine)) services_.LogEvent(Sinks::Engine, name, parameters);
  if (Contains(sinks, Sinks::Firebase)) firebase_.SendCustomEvent(name, parameters);
  if (Contains(sinks, Sinks::Singular)) OnSingularEvent.Raise(name);
  if (Contains(sinks, Sinks::Facebook)) OnFacebookEvent.Raise(name, parameters);
  // LogException has written its own line to the log already.
  if (name != kLogException) LogInfo("Sending event {}", name);
}

void AnalyticsManager::LogException(const std::exception_ptr& exception,
                                    const std::string& description) {
  // Logging can lead back here through a listener to the log; this ends the circle.
  if (TellingOfException::IsUnderWay()) return;
  const Thrown thrown = LookAt(exception);
  AnalyticsParameters parameters = {
      {"message", Describe(exception)},
      {"stack_trace", FirstCharacters(thrown.stackTrace, kLongestTrace)}};
  if (!description.empty()) parameters["comment"] = description;

  LogError("LogException Type: {}", thrown.type);
  OnMainThread([this, exception, parameters = std::move(parameters)] {
    const TellingOfException telling;
    // Its own guard lets the event below go out even if a listener throws. Listeners hear of the
    // exception also while events may not be sent.
    SendSafeEvent([&] { OnException.Raise(exception); });
    SendEvent(kLogException, Sinks::Firebase, parameters);
  });
}
