#pragma once

#include "tutorial/sub_step_settings.h"
#include "tutorial/tutorial_sub_step.h"

class IAdEventTracker;
class IAnalyticsManager;

// Reports how far the player has got. Nothing is sent again after a restart.
class TutorialAnalyticsSubStep final : public ITutorialSubStep {
 public:
  TutorialAnalyticsSubStep(const TutorialSendAnalyticsSubStepSettings& settings,
                           IAnalyticsManager& analytics, IAdEventTracker& adEvents)
      : settings_(settings), analytics_(analytics), adEvents_(adEvents) {}

  Routine Execute() override;

 private:
  const TutorialSendAnalyticsSubStepSettings& settings_;
  IAnalyticsManager& analytics_;
  IAdEventTracker& adEvents_;
};
