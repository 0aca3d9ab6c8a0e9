#include "analytics/firebase_analytics_manager.h"

#include <algorithm>

#include "analytics/analytics.h"
#include "base/utf8.h"
#include "online/firebase_crashlytics.h"
#include "online/firebase_manager.h"

namespace {
constexpr size_t kLongestParameter = 100;
}

std::string FirstCharacters(std::string_view text, size_t count) {
  size_t end = 0;
  for (; count > 0 && end < text.size(); --count) {
    end += std::max<size_t>(CharacterLength(text.substr(end)), 1);
  }
  return std::string(text.substr(0, end));
}

std::string ParameterText(const JsonValue& value) {
  if (const std::string* text = value.AsText()) return *text;
  if (const bool* is = std::get_if<bool>(&value.content)) return *is ? "True" : "False";
  const auto* number = std::get_if<JsonValue::Number>(&value.content);
  if (!number) return "";
  const std::string& digits = number->digits;
  return digits.ends_with(".0") ? digits.substr(0, digits.size() - 2) : digits;
}

void FirebaseAnalyticsManager::SendCustomEvent(const std::string& name,
                                               const AnalyticsParameters& parameters) {
  AnalyticsParameters texts;
  for (const auto& [key, value] : parameters) {
    texts.Add(key, FirstCharacters(ParameterText(value), kLongestParameter));
  }
  SendFirebaseEvent(name, texts);
}

void FirebaseAnalyticsManager::SendFirebaseEvent(const std::string& name,
                                                 const AnalyticsParameters& parameters) {
  if (!isAvailable_) {
    pendingFirebaseEvents_.push_back({name, parameters});
  } else if (*isAvailable_) {
    services_.LogEvent(Sinks::Firebase, name, parameters);
  }
}

void FirebaseAnalyticsManager::DispatchPendingFirebaseEvents(DependencyStatus status) {
  isAvailable_ = status == DependencyStatus::Available;
  for (const auto& [name, parameters] : std::exchange(pendingFirebaseEvents_, {})) {
    SendFirebaseEvent(name, parameters);
  }
}

FirebaseAnalyticsLink::FirebaseAnalyticsLink(IAnalyticsManager& analytics,
                                             FirebaseAnalyticsManager& events,
                                             IFirebaseManager& firebase) {
  subscriptions_ += firebase.OnFirebaseDependenciesResult.Subscribe(
      [&events](DependencyStatus status) { events.DispatchPendingFirebaseEvents(status); });
  subscriptions_ += analytics.OnException.Subscribe(
      [&firebase](const std::exception_ptr& error) { firebase.Crashlytics().LogException(error); });
  if (firebase.HasCheckedDependencies()) events.DispatchPendingFirebaseEvents(firebase.Status());
}
