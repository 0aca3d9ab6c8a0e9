/*
 * Declares stateless reporting calls: callers gather the numbers and pass them along with the
 * analytics manager that carries the report, so nothing is remembered here between calls.
 * SessionTimeModel uses two of them, one when a session begins and one when the time played
 * reaches a milestone.
 */
#pragma once

#include <string>

#include "base/date_time.h"

class IAnalyticsManager;

// What is reported of sessions, the time played and what the player has.
struct SessionEvents {
  static void Login(IAnalyticsManager& analytics);
  // The id has to differ from session to session; SessionTimeModel makes a new one for each start.
  static void NativeSessionStart(IAnalyticsManager& analytics, const std::string& sessionId);
  static void NativeGameEngagement(IAnalyticsManager& analytics, int boardId, int daysPlayedGame);

  static void PlayTime(IAnalyticsManager& analytics, DateTime firstOpen, int totalAdsWatched,
                       int totalIapPurchases, long long playtimeMain, long long lifetimeMain,
                       int ordersCompletedMain);
  // Takes the total time in seconds, not the time of the current session.
  static void PlayTimeMilestone(IAnalyticsManager& analytics, long long timePlayed);
  static void PlaytimeEarned(IAnalyticsManager& analytics, int scEarnedMain, int hcEarnedMain,
                             int energyEarnedMain);
  static void PlaytimeSpent(IAnalyticsManager& analytics, int scSpentMain, int hcSpentMain,
                            int energySpentMain);
  static void PlayerWallet(IAnalyticsManager& analytics, int currentLevel, int adsWatched,
                           int iapBought, int currentHardCurrency, int currentSoftCurrency,
                           int currentEnergy);
};
