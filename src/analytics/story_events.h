/*
 * Offers the story's reports as static functions without state; the caller passes the manager and,
 * where there is one, the id of what was shown.
 */
#pragma once

class IAnalyticsManager;

// What is reported of the story: what the player watches, skips and decides.
struct StoryEvents {
  static void IntroCutsceneStart(IAnalyticsManager& analytics);
  static void IntroCutsceneEnd(IAnalyticsManager& analytics);
  static void CutsceneStarted(IAnalyticsManager& analytics, int cutsceneId);
  static void SkipCutscene(IAnalyticsManager& analytics, int cutsceneId);

  static void StartSMS(IAnalyticsManager& analytics, int smsId);
  static void EndSMS(IAnalyticsManager& analytics, int smsId);
  static void SkipSMS(IAnalyticsManager& analytics, int smsId);

  // The id goes into the event name, so a new companion brings new event names.
  static void StartCompanion(IAnalyticsManager& analytics, int companionId);
  static void EndCompanion(IAnalyticsManager& analytics, int companionId);
  static void SkipCompanion(IAnalyticsManager& analytics, int companionId);

  static void OnChoiceTaken(IAnalyticsManager& analytics, int choiceId, int decisionTaken);
};
