#include "tutorial/view/sub_steps/analytics_sub_step.h"

#include "ads/ad_event_tracker.h"
#include "analytics/tutorial_events.h"

Routine TutorialAnalyticsSubStep::Execute() {
  if (settings_.type == TutorialSubStepType::TutorialBeginAnalytics) {
    TutorialEvents::TutorialBegin(analytics_);
  } else if (settings_.type == TutorialSubStepType::TutorialCompleteAnalytics) {
    adEvents_.TrackEvent("tutorial_complete");
    TutorialEvents::TutorialCompleted(analytics_);
  } else {
    TutorialEvents::SendDefaultTutorialEvent(analytics_, settings_.eventName);
  }
  OnAchieved.Raise();
  co_await NextFrame();
}
