/*
 * Sends the event that the sub-step's type calls for; completing the tutorial is also reported to
 * the ad tracker.
 */
#include "tutorial/view/sub_steps/analytics_sub_step.h"

#include "ads/ad_event_tracker.h"
#include "analytics/tutorial_events.h"
#include "options/game_global_settings.h"

Routine TutorialAnalyticsSubStep::Execute() {
  if (settings_.type == TutorialSubStepType::TutorialBeginAnalytics) {
    TutorialEvents::TutorialBegin(analytics_);
  } else if (settings_.type == TutorialSubStepType::TutorialCompleteAnalytics) {
    adEvents_.TrackEvent(GameGlobalSettings::ApplovinEventsSettings::EVENT_TUTORIAL_COMPLETE);
    TutorialEvents::TutorialCompleted(analytics_);
  } else {
    TutorialEvents::SendDefaultTutorialEvent(analytics_, settings_.eventName, true);
  }
  // Raised before the frame is awaited, so a restart during that frame does not send the event
  // twice.
  OnAchieved.Raise();
  co_await NextFrame();
}
