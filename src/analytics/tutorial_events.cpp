/*
 * Reports the beginning and end of the tutorial, first under the game's own names and then under
 * those that the single services use.
 */
#include "analytics/tutorial_events.h"

#include <utility>

#include "analytics/analytics.h"
#include "analytics/firebase_events.h"

void TutorialEvents::SendDefaultTutorialEvent(IAnalyticsManager& analytics, std::string name,
                                              bool sendSingular) {
  // Sinks are flags, so one call can reach both services. Firebase is included either way.
  const Sinks sinks = sendSingular ? Sinks::Firebase | Sinks::Singular : Sinks::Firebase;
  analytics.SendEvent(std::move(name), sinks);
}

void TutorialEvents::TutorialBegin(IAnalyticsManager& analytics) {
  SendDefaultTutorialEvent(analytics, "tuto_begin", true);
  analytics.SendSafeEvent([&] { FirebaseEvents::FirebaseTutorialStart(analytics); });
}

void TutorialEvents::TutorialCompleted(IAnalyticsManager& analytics) {
  SendDefaultTutorialEvent(analytics, "tuto_complete", true);
  // These three go as one step through SendSafeEvent(), after the default event, which is sent
  // outside it.
  analytics.SendSafeEvent([&] {
    FirebaseEvents::FirebaseTutorialEnd(analytics);
    analytics.SendEvent("fb_mobile_tutorial_completion", Sinks::Facebook);
    analytics.SendEvent("tutorial_complete", Sinks::Singular);
  });
}
