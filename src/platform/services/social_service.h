/*
 * An interface without code of its own, through which the game starts the network's part, switches
 * what it may collect, and reports events and purchases.
 */
#pragma once

#include <optional>
#include <string>

#include "base/json_value.h"
#include "base/task.h"

// The network in which players have friends, as far as it measures the game's advertisements.
class ISocialService {
 public:
  virtual ~ISocialService() = default;
  virtual bool IsInitialized() const = 0;
  virtual Task<> Initialize() = 0;
  virtual void ActivateApp() = 0;

  virtual void SetAutoLogAppEvents(bool isEnabled) = 0;
  virtual void SetAdvertiserTracking(bool isEnabled) = 0;
  virtual void SetAdvertiserIdCollection(bool isEnabled) = 0;

  // An event without a value to sum is not the same as one with 0.
  virtual void LogAppEvent(const std::string& name, std::optional<double> valueToSum,
                           const JsonValue::Object& parameters) = 0;
  virtual void LogPurchase(double amount, const std::string& currencyCode,
                           const JsonValue::Object& parameters) = 0;
};
