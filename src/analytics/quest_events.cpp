/*
 * Sends the events about quests, daily quests and the looks a player chooses. Events that need the
 * play time or the level pass a function that reads them from the statistics, and the others pass
 * finished parameters. Some put a number into the event name, so each value of it makes an event
 * of its own.
 */
#include "analytics/quest_events.h"

#include <fmt/core.h>

#include <utility>

#include "analytics/analytics.h"

// Adds the total play time to what the caller gives, as the last parameter.
static void SendLookEvent(IAnalyticsManager& analytics, const char* name,
                          AnalyticsParameters parameters) {
  // Moves the parameters into the function, which then owns them and does not depend on the
  // caller.
  analytics.SendEvent(name, Sinks::Firebase,
                      [parameters = std::move(parameters)](const PlayStatistics& statistics) {
                        // Works on a copy, as the captured list is const inside the function and
                        // stays unchanged if it is called again.
                        AnalyticsParameters all = parameters;
                        all.Add("total_in_app_time", statistics.TotalTimePlayed());
                        return all;
                      });
}

// The total comes from the caller and not from the statistics; the level and the play time are
// read there.
void QuestEvents::QuestCompleted(IAnalyticsManager& analytics, int questUid, int questId,
                                 int total) {
  analytics.SendEvent("quest_completed", Sinks::Firebase, [=](const PlayStatistics& statistics) {
    return AnalyticsParameters{{"quest_uid", questUid},
                               {"quest_id", questId},
                               {"completed_quests", total},
                               {"current_level", statistics.CurrentLevel()},
                               {"total_in_app_time", statistics.TotalTimePlayed()}};
  });
}

void QuestEvents::QuestProgression(IAnalyticsManager& analytics, int questId) {
  constexpr int kLineLength = 1000;
  analytics.SendEvent("questline_progession", Sinks::Firebase,
                      AnalyticsParameters{{"questline_id", questId / kLineLength},
                                          {"inlineId", questId % kLineLength}});
}

void QuestEvents::TotalQuestsCompleted(IAnalyticsManager& analytics, int count) {
  // A count of 25 sends "total_quests_completed_25". No parameter repeats the count, and Facebook
  // gets the event as well.
  analytics.SendEvent(fmt::format("total_quests_completed_{}", count),
                      Sinks::Firebase | Sinks::Facebook, [](const PlayStatistics& statistics) {
                        return AnalyticsParameters{
                            {"total_in_app_time", statistics.TotalTimePlayed()},
                            {"current_level", statistics.CurrentLevel()}};
                      });
}

void QuestEvents::DailyQuestsReceived(IAnalyticsManager& analytics, int cycle) {
  analytics.SendEvent("daily_quests_received", Sinks::Firebase,
                      AnalyticsParameters{{"cycle", cycle}});
}

void QuestEvents::DailyQuestCompleted(IAnalyticsManager& analytics, int completedQuests, int id,
                                      int cycle) {
  // The name tells how many are done and the parameter which one it was: the second, with id 17,
  // sends "daily_quest_completed_2" with quest_id 17.
  analytics.SendEvent(fmt::format("daily_quest_completed_{}", completedQuests), Sinks::Firebase,
                      AnalyticsParameters{{"quest_id", id}, {"cycle", cycle}});
}

void QuestEvents::AllDailyQuestsCompleted(IAnalyticsManager& analytics, int cycle) {
  analytics.SendEvent("completed_all_daily_quests", Sinks::Firebase,
                      AnalyticsParameters{{"cycle", cycle}});
}

void QuestEvents::RedoCustomizationOpen(IAnalyticsManager& analytics, int actId) {
  SendLookEvent(analytics, "redo_customization_mode", {{"act_id", actId}});
}

void QuestEvents::RedoCustomizationSelectionChange(IAnalyticsManager& analytics, int option,
                                                   int actId, bool isPremium) {
  // Sends four parameters: the three given here and the play time that the helper adds.
  SendLookEvent(
      analytics, "redo_customization_change",
      {{"customization_option_id", option}, {"act_id", actId}, {"is_premium", isPremium}});
}

void QuestEvents::PremiumCustomizationBuy(IAnalyticsManager& analytics, int option, int actId) {
  SendLookEvent(analytics, "premium_customization_buy",
                {{"customization_option_id", option}, {"act_id", actId}});
}

void QuestEvents::CustomizationOptionChosen(IAnalyticsManager& analytics, int option, int actId,
                                            int timesChanged) {
  // Goes past SendLookEvent, so there is no play time in it, and the act is sent as
  // customization_id instead of act_id.
  analytics.SendEvent(
      "customizationOptionChosen", Sinks::Firebase,
      AnalyticsParameters{
          {"choice_id", option}, {"customization_id", actId}, {"rebuild_amount", timesChanged}});
}
