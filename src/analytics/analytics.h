#pragma once

#include <exception>
#include <functional>
#include <string>
#include <utility>

#include "analytics/play_statistics.h"
#include "base/event.h"

class IDeveloperDetectionModel;
struct ReportedProduct;
enum class CurrencySpentSource;

// Sends what the game reports. Nobody who reports something hears of a failure, and nothing is kept
// for later: an event that may not be sent is lost. The events themselves are functions, one header
// a domain:
//   SessionEvents::NativeSessionStart(analytics, sessionId);
class IAnalyticsManager {
 public:
  virtual ~IAnalyticsManager() = default;

  // Any thread may send; an event is built and sent on the main one, there before the call returns.
  // An event with parameters also says who the player is and which version he plays.
  using Build = std::function<AnalyticsParameters(const PlayStatistics& statistics)>;
  virtual void SendEvent(std::string name, Sinks sinks, Build parameters) = 0;
  void SendEvent(std::string name, Sinks sinks) { SendEvent(std::move(name), sinks, Build()); }
  void SendEvent(std::string name, Sinks sinks, AnalyticsParameters parameters) {
    SendEvent(std::move(name), sinks,
              [parameters = std::move(parameters)](const PlayStatistics&) { return parameters; });
  }

  // One of the backend's own events: nothing is added to it, and its numbers stay numbers.
  virtual void SendFirebaseEvent(std::string name, AnalyticsParameters parameters = {}) = 0;

  // Runs it at once. What it throws is logged and goes no further.
  virtual void SendSafeEvent(const std::function<void()>& event) = 0;

  virtual void LogException(const std::exception_ptr& exception,
                            const std::string& description = "") = 0;

  // Not while a save is brought up to date, and for developers only when they ask for it.
  virtual bool CanSendEvents() const = 0;
  virtual bool DebugCanSendEvents() const = 0;
  virtual void SetDebugCanSendEvents(bool canSend) = 0;
  virtual void SetDeveloperDetection(const IDeveloperDetectionModel& detectModel) = 0;

  virtual PlayStatistics& Statistics() = 0;

  // For services that are made later, because they report to this one.
  Event<std::string> OnSingularEvent;
  Event<std::string, AnalyticsParameters> OnFacebookEvent;
  Event<std::exception_ptr> OnException;
  // Also while nothing may be sent: whoever listens asks.
  Event<ReportedProduct, AnalyticsParameters> OnPurchase;  // in the store, paid
  Event<CurrencySpentSource, int> OnHardCurrencySpent;
};
