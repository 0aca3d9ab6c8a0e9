#pragma once

#include "base/event.h"

class EmptyEntryFinder;
class IAnalyticsManager;
class IApplicationPauseNotifier;
class ITimeProvider;

// Reports how much room the board has when the player looks away, and when he comes back.
class BoardSlotAnalyticsManager {
 public:
  BoardSlotAnalyticsManager(IApplicationPauseNotifier& pauses, IAnalyticsManager& analytics,
                            const EmptyEntryFinder& finder, const ITimeProvider& time)
      : pauses_(pauses), analytics_(analytics), finder_(finder), time_(time) {}

  void Initialize();

 private:
  void HandlePause(bool isPaused);

  IApplicationPauseNotifier& pauses_;
  IAnalyticsManager& analytics_;
  const EmptyEntryFinder& finder_;
  const ITimeProvider& time_;
  double lastResumeTime_ = 0;
  Subscriptions subscriptions_;
};
