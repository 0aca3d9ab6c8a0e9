#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "analytics/analytics_services.h"
#include "base/event.h"

class IAnalyticsManager;
class IFirebaseManager;
enum class DependencyStatus;

// Brings events to the backend. Until it is known whether there is one they wait; when there is
// none they are dropped.
class FirebaseAnalyticsManager {
 public:
  explicit FirebaseAnalyticsManager(IAnalyticsServices& services) : services_(services) {}

  // Everything becomes text of 100 characters at most.
  void SendCustomEvent(const std::string& name, const AnalyticsParameters& parameters);
  void SendFirebaseEvent(const std::string& name, const AnalyticsParameters& parameters);

  void DispatchPendingFirebaseEvents(DependencyStatus status);

 private:
  struct PendingEvent {
    std::string name;
    AnalyticsParameters parameters;
  };

  IAnalyticsServices& services_;
  std::optional<bool> isAvailable_;  // not known yet
  std::vector<PendingEvent> pendingFirebaseEvents_;
};

// The backend's client reports to analytics, so it is made later and ends earlier. While this lives
// the two know each other.
class FirebaseAnalyticsLink {
 public:
  FirebaseAnalyticsLink(IAnalyticsManager& analytics, FirebaseAnalyticsManager& events,
                        IFirebaseManager& firebase);

 private:
  Subscriptions subscriptions_;
};

// As the backend reads it: 1.5, True.
std::string ParameterText(const JsonValue& value);
std::string FirstCharacters(std::string_view text, size_t count);
