#pragma once

#include <string>

#include "base/json_value.h"

// Who an event goes to; several may be asked for at once.
enum class Sinks {
  None = 0,
  Firebase = 2,  // the backend
  Facebook = 4,
  Engine = 8,
  Singular = 16,  // knows from which advertisement the player came
  Default = Firebase,
  All = -1
};
constexpr Sinks operator|(Sinks a, Sinks b) {
  return static_cast<Sinks>(static_cast<int>(a) | static_cast<int>(b));
}
constexpr bool Contains(Sinks source, Sinks flags) {
  return (static_cast<int>(source) & static_cast<int>(flags)) != 0;
}

// For one of them.
constexpr const char* SinkName(Sinks sink) {
  if (sink == Sinks::Engine) return "engine";
  if (sink == Sinks::Facebook) return "facebook";
  return sink == Sinks::Singular ? "singular" : "firebase";
}

// By name, in the order in which they were added.
using AnalyticsParameters = JsonValue::Object;

// The services that collect events.
class IAnalyticsServices {
 public:
  virtual ~IAnalyticsServices() = default;
  virtual void LogEvent(Sinks sink, const std::string& name,
                        const AnalyticsParameters& parameters) = 0;
};
