#pragma once

#include <optional>
#include <string>

// The backend's analytics, as far as its own client uses them. Events go there directly.
class IAnalyticsService {
 public:
  virtual ~IAnalyticsService() = default;
  virtual void SetAnalyticsCollectionEnabled(bool isEnabled) = 0;
  virtual void SetUserProperty(const std::string& name,
                               const std::optional<std::string>& value) = 0;  // absent: cleared
};
