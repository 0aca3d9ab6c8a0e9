#include "analytics/tutorial_events.h"

#include <utility>

#include "analytics/analytics.h"
#include "analytics/firebase_events.h"

void TutorialEvents::SendDefaultTutorialEvent(IAnalyticsManager& analytics, std::string name) {
  analytics.SendEvent(std::move(name), Sinks::Firebase | Sinks::Singular);
}

void TutorialEvents::TutorialBegin(IAnalyticsManager& analytics) {
  SendDefaultTutorialEvent(analytics, "tuto_begin");
  analytics.SendSafeEvent([&] { FirebaseEvents::FirebaseTutorialStart(analytics); });
}

void TutorialEvents::TutorialCompleted(IAnalyticsManager& analytics) {
  SendDefaultTutorialEvent(analytics, "tuto_complete");
  analytics.SendSafeEvent([&] {
    FirebaseEvents::FirebaseTutorialEnd(analytics);
    analytics.SendEvent("fb_mobile_tutorial_completion", Sinks::Facebook);
    analytics.SendEvent("tutorial_complete", Sinks::Singular);
  });
}
