/*
 * Turns moments of the story into events for Firebase alone. Parameters known at the call are
 * built at once; those that need the player's progress or time are given as a function that
 * receives PlayStatistics from the manager. Such functions capture their ids by value, so they
 * don't depend on the caller's variables.
 */
#include "analytics/story_events.h"

#include <fmt/core.h>

#include "analytics/analytics.h"

namespace {

// Start, end and skip of a thread carry the same three parameters and differ only in the event
// name.
void SendThreadEvent(IAnalyticsManager& analytics, const char* name, int smsId) {
  analytics.SendEvent(name, Sinks::Firebase, [smsId](const PlayStatistics& statistics) {
    return AnalyticsParameters{{"sms_id", smsId},
                               {"current_level", statistics.CurrentLevel()},
                               {"total_in_app_time", statistics.TotalTimePlayed()}};
  });
}

}  // namespace

void StoryEvents::IntroCutsceneStart(IAnalyticsManager& analytics) {
  analytics.SendEvent("intro_cutscene_start", Sinks::Firebase);
}

void StoryEvents::IntroCutsceneEnd(IAnalyticsManager& analytics) {
  analytics.SendEvent("intro_cutscene_end", Sinks::Firebase);
}

void StoryEvents::CutsceneStarted(IAnalyticsManager& analytics, int cutsceneId) {
  analytics.SendEvent(
      "cutscene_started", Sinks::Firebase, [cutsceneId](const PlayStatistics& statistics) {
        return AnalyticsParameters{{"cutscene_id", cutsceneId},
                                   {"total_in_app_time", statistics.TotalTimePlayed()}};
      });
}

// Carries no time played, unlike the start of a cutscene, so it needs no function.
void StoryEvents::SkipCutscene(IAnalyticsManager& analytics, int cutsceneId) {
  analytics.SendEvent("skip_cutscene", Sinks::Firebase,
                      AnalyticsParameters{{"cutscene_id", cutsceneId}});
}

void StoryEvents::StartSMS(IAnalyticsManager& analytics, int smsId) {
  SendThreadEvent(analytics, "sms_start", smsId);
}

void StoryEvents::EndSMS(IAnalyticsManager& analytics, int smsId) {
  SendThreadEvent(analytics, "sms_end", smsId);
}

void StoryEvents::SkipSMS(IAnalyticsManager& analytics, int smsId) {
  SendThreadEvent(analytics, "sms_skip", smsId);
}

void StoryEvents::StartCompanion(IAnalyticsManager& analytics, int companionId) {
  // The id is part of the name and there are no parameters: companion 7 reports companion_start_7.
  analytics.SendEvent(fmt::format("companion_start_{}", companionId), Sinks::Firebase);
}

void StoryEvents::EndCompanion(IAnalyticsManager& analytics, int companionId) {
  analytics.SendEvent(fmt::format("companion_end_{}", companionId), Sinks::Firebase);
}

void StoryEvents::SkipCompanion(IAnalyticsManager& analytics, int companionId) {
  analytics.SendEvent(fmt::format("companion_skip_{}", companionId), Sinks::Firebase);
}

void StoryEvents::OnChoiceTaken(IAnalyticsManager& analytics, int choiceId, int decisionTaken) {
  // The choice is added to a local copy of the default parameters, so the statistics themselves
  // stay as they are.
  analytics.SendEvent("choice_taken", Sinks::Firebase, [=](const PlayStatistics& statistics) {
    AnalyticsParameters parameters = statistics.GetGameDefaultParams();
    parameters.Add("choice_id", choiceId);
    parameters.Add("decision_taken", decisionTaken);
    return parameters;
  });
}
