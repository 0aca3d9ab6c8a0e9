/*
 * Answers whether bundle requirements hold, from sources it can only read, and keeps one piece of
 * changeable state: the time at which each type was last selected. The two public checks leave
 * that state alone; Initialize and HandleBundleSelected write it.
 */
#pragma once

#include "offers/offer_settings.h"

class IAnalytics;
class IDateTimeProvider;
class IEnergyModel;
class IPlayerCategorizationModel;
class IPlayerIAPTierModel;
class IQuestProgress;
struct BundleRequirementData;

// Whether a bundle may be offered to this player now.
class BundleRequirementModel {
 public:
  // Everything is kept by reference, so each argument must outlive the model.
  BundleRequirementModel(const IQuestProgress& quests, const IEnergyModel& energy,
                         const IPlayerIAPTierModel& purchases, const IAnalytics& counters,
                         BundleRequirementData& data, const IDateTimeProvider& clock,
                         const IPlayerCategorizationModel& categories)
      : quests_(quests),
        energy_(energy),
        purchases_(purchases),
        counters_(counters),
        data_(data),
        clock_(clock),
        categories_(categories) {}

  void Initialize();

  bool RequirementsAchieved(BundleType type, const BundleRequirements& requirements) const;
  bool RequirementAchieved(BundleType type, const BundleRequirementSettings& requirement) const;
  // The pause of its type begins, if the requirements ask for one.
  void HandleBundleSelected(BundleType type, const BundleRequirements& requirements);

 private:
  // True as well when no time is recorded for the type; otherwise the given seconds are measured
  // from the recorded time.
  bool HasPassedSinceLast(BundleType type, int seconds) const;

  const IQuestProgress& quests_;
  const IEnergyModel& energy_;
  const IPlayerIAPTierModel& purchases_;
  const IAnalytics& counters_;
  BundleRequirementData& data_;  // of the save
  const IDateTimeProvider& clock_;
  const IPlayerCategorizationModel& categories_;
};
