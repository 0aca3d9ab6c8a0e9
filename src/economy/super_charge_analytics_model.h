#pragma once

// Counts how often the player taps his generators.
class ISuperChargeAnalyticsModel {
 public:
  virtual ~ISuperChargeAnalyticsModel() = default;
  virtual void SendSourceTapsAnalytics() = 0;
};
