#pragma once

#include <optional>

#include "base/ordered_map.h"

class IAnalytics;
class IAnalyticsManager;
class ISuperChargeModel;

// Counts the taps on generators by what they cost, over the whole session.
class SuperChargeAnalyticsModel {
 public:
  SuperChargeAnalyticsModel(IAnalyticsManager& analytics, const IAnalytics& counters)
      : analytics_(analytics), counters_(counters) {}

  void UpdateModel(const ISuperChargeModel& model);  // with each map
  void HandleSuccessfulSourceTap(int energyCost) { ++successfulTaps_[energyCost]; }
  void HandleNoEnergySourceTap(int energyCost) { ++noEnergyTaps_[energyCost]; }

  void SendBoosterUnlockedAnalytics(int levelId);
  void SendSourceTapsAnalytics();  // nothing while no level is unlocked

 private:
  IAnalyticsManager& analytics_;
  const IAnalytics& counters_;
  OrderedMap<int, int> successfulTaps_;
  OrderedMap<int, int> noEnergyTaps_;
  // Remembered, for the map and its model may be gone when the player pauses.
  std::optional<bool> isEnabled_;
};
