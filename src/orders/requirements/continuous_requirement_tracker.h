#pragma once

#include "base/event.h"

class CompletedQuestTracker;
class IItemDiscoveryTracker;
class ILevelModel;

// Tells when the player has got on, so that an order which was waiting for it may be due.
class ContinuousRequirementTracker {
 public:
  ContinuousRequirementTracker(const CompletedQuestTracker& quests,
                               const IItemDiscoveryTracker& discovery, const ILevelModel& level)
      : quests_(quests), discovery_(discovery), level_(level) {}

  void Initialize();

  Event<> OnTrackerUpdated;

 private:
  const CompletedQuestTracker& quests_;
  const IItemDiscoveryTracker& discovery_;
  const ILevelModel& level_;
  Subscriptions subscriptions_;
};
