/*
 * Reports on sessions, time played and what the player has, each through one call of the manager
 * and without keeping state. Where the caller knows all the values, the parameters are built at
 * once; where a figure comes from the statistics, a function is sent along that the manager calls
 * to build them. The login and the reports of time played go to Singular as well as Firebase, the
 * others to Firebase only.
 */
#include "analytics/session_events.h"

#include <fmt/core.h>

#include "analytics/analytics.h"

void SessionEvents::Login(IAnalyticsManager& analytics) {
  // The sinks are flags joined with |, so a single call serves both services. The empty parameters
  // are deliberate: the name alone is the message.
  analytics.SendEvent("Login", Sinks::Firebase | Sinks::Singular, AnalyticsParameters());
}

void SessionEvents::NativeSessionStart(IAnalyticsManager& analytics, const std::string& sessionId) {
  analytics.SendEvent("native_session_start", Sinks::Firebase,
                      AnalyticsParameters{{"session_id", sessionId}});
}

void SessionEvents::NativeGameEngagement(IAnalyticsManager& analytics, int boardId,
                                         int daysPlayedGame) {
  analytics.SendEvent("native_game_engagement", Sinks::Firebase,
                      AnalyticsParameters{{"board_id", ReportedBoard(boardId)},
                                          {"days_played_game", daysPlayedGame}});
}

void SessionEvents::PlayTime(IAnalyticsManager& analytics, DateTime firstOpen, int totalAdsWatched,
                             int totalIapPurchases, long long playtimeMain, long long lifetimeMain,
                             int ordersCompletedMain) {
  // The totals of ads and purchases are the caller's arguments here, not those of the statistics,
  // which add only the active tags. The caller has to see to it that they agree with the totals in
  // the milestones below.
  analytics.SendEvent(
      "playtime", Sinks::Firebase | Sinks::Singular, [=](const PlayStatistics& statistics) {
        return AnalyticsParameters{{"time_of_first_open", ToUnixTimestamp(firstOpen)},
                                   {"total_ads_watched", totalAdsWatched},
                                   {"total_iap_purchases", totalIapPurchases},
                                   {"playtime_main", playtimeMain},
                                   {"lifetime_main", lifetimeMain},
                                   {"orders_completed_main", ordersCompletedMain},
                                   {"categorization_active_tags", statistics.ActiveTags()}};
      });
}

void SessionEvents::PlayTimeMilestone(IAnalyticsManager& analytics, long long timePlayed) {
  // The time is part of the name, in seconds: 3600 gives playtime_3600s. Each length is thus an
  // event of its own, and the time is not repeated among the parameters. Any value passed makes a
  // new name, so callers should keep to a fixed set.
  analytics.SendEvent(fmt::format("playtime_{}s", timePlayed), Sinks::Firebase | Sinks::Singular,
                      [](const PlayStatistics& statistics) {
                        return AnalyticsParameters{
                            {"total_ads_watched", statistics.TotalAdsWatched()},
                            {"total_iap_purchases", statistics.TotalIAPPurchases()}};
                      });
}

// Takes the three amounts ready made, in the order soft currency, hard currency, energy. All are
// plain integers, so a swap would go unnoticed by the compiler.
void SessionEvents::PlaytimeEarned(IAnalyticsManager& analytics, int scEarnedMain, int hcEarnedMain,
                                   int energyEarnedMain) {
  analytics.SendEvent("playtime_earned", Sinks::Firebase,
                      AnalyticsParameters{{"sc_earned_main", scEarnedMain},
                                          {"hc_earned_main", hcEarnedMain},
                                          {"energy_earned_main", energyEarnedMain}});
}

// The counterpart of the amounts earned, with the same order of arguments, so that the two reports
// can be set against each other.
void SessionEvents::PlaytimeSpent(IAnalyticsManager& analytics, int scSpentMain, int hcSpentMain,
                                  int energySpentMain) {
  analytics.SendEvent("playtime_spent", Sinks::Firebase,
                      AnalyticsParameters{{"sc_spent_main", scSpentMain},
                                          {"hc_spent_main", hcSpentMain},
                                          {"energy_spent_main", energySpentMain}});
}

void SessionEvents::PlayerWallet(IAnalyticsManager& analytics, int currentLevel, int adsWatched,
                                 int iapBought, int currentHardCurrency, int currentSoftCurrency,
                                 int currentEnergy) {
  // Only the total time in the app is read from the statistics; the rest is the state that the
  // caller saw at the moment of the call, copied so that later changes do not alter the report.
  analytics.SendEvent("player_wallet", Sinks::Firebase, [=](const PlayStatistics& statistics) {
    return AnalyticsParameters{{"current_level", currentLevel},
                               {"total_ads_watched", adsWatched},
                               {"total_iap_purchases", iapBought},
                               {"hc_wallet", currentHardCurrency},
                               {"sc_wallet", currentSoftCurrency},
                               {"current_energy", currentEnergy},
                               {"total_in_app_time", statistics.TotalTimePlayed()}};
  });
}
