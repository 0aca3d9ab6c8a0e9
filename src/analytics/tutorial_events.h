#pragma once

#include <string>

class IAnalyticsManager;

// How far a new player gets. None of these has parameters.
struct TutorialEvents {
  static void SendDefaultTutorialEvent(IAnalyticsManager& analytics, std::string name,
                                       bool sendSingular);
  static void TutorialBegin(IAnalyticsManager& analytics);
  static void TutorialCompleted(IAnalyticsManager& analytics);
};
