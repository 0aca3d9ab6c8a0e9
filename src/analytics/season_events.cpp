/*
 * Turns what callers know of a running event into named reports, which go to Firebase alone. A
 * public method hands its values to the manager together with a function that builds the
 * parameters, and that function adds figures from the player's statistics when the manager calls
 * it. Because that may be after the method has returned, the functions hold copies and no
 * references to arguments. The helpers at the top keep the reports of the pass and the Dash alike,
 * and give the scavenger hunt its common ending. Nothing is stored here between calls.
 */
#include "analytics/season_events.h"

#include "analytics/analytics.h"
#include "toolkit/texts.h"

namespace {

// Serves both the pass and the Dash, which differ only in the name. What goes out as act_id is the
// number of completed quests, so a player with 3 of them reports "act_id":3.
void SendStart(IAnalyticsManager& analytics, const char* name, int eventUid, int rewardsAmount) {
  analytics.SendEvent(name, Sinks::Firebase, [=](const PlayStatistics& statistics) {
    return AnalyticsParameters{{"event_uid", eventUid},
                               {"act_id", statistics.CompletedQuests()},
                               {"total_in_app_time", statistics.TotalTimePlayed()},
                               {"total_rewards_amount", rewardsAmount}};
  });
}

// One shape for both kinds of ticket. The two spans are days with a fraction, such as 1.5 passed
// and 26.25 left, and are sent as they come, with no check that they add up to the length of the
// event.
void SendGoldenTicket(IAnalyticsManager& analytics, const char* name, int eventUid,
                      int lastRewardId, double daysPassed, double daysLeft) {
  analytics.SendEvent(name, Sinks::Firebase, [=](const PlayStatistics& statistics) {
    return AnalyticsParameters{{"event_uid", eventUid},
                               {"completed_quests", statistics.CompletedQuests()},
                               {"total_in_app_time", statistics.TotalTimePlayed()},
                               {"last_unlocked_reward", lastRewardId},
                               {"event_days_passed", daysPassed},
                               {"event_days_left", daysLeft}};
  });
}

// Builds the six parameters that the pass and the Dash have in common. The callers add their own
// behind them, so lifetime_rewards_claimed ends up last in both. The rewards have to be passed as
// finished text.
AnalyticsParameters Progression(const PlayStatistics& statistics, int eventUid, int rewardId,
                                const std::string& rewards) {
  return {{"event_uid", eventUid},
          {"completed_quests", statistics.CompletedQuests()},
          {"completed_orders", statistics.CompletedOrders()},
          {"total_in_app_time", statistics.TotalTimePlayed()},
          {"reward_index", rewardId},
          {"reward_item_ids", rewards}};
}

// All of them end with how far the player has come.
void SendScavengerHunt(IAnalyticsManager& analytics, const char* name,
                       std::function<AnalyticsParameters(const PlayStatistics&)> build) {
  // The function is moved into the new one and not copied, along with all that it has captured,
  // such as a whole milestone.
  analytics.SendEvent(name, Sinks::Firebase,
                      [build = std::move(build)](const PlayStatistics& statistics) {
                        // The event's own parameters are built first and the totals are added
                        // after them, which is what puts the totals at the end.
                        AnalyticsParameters parameters = build(statistics);
                        // Spelt differently from the reports above, which say completed_quests and
                        // completed_orders for the same two figures. The names cannot be unified
                        // without changing what is sent.
                        parameters.Add("total_quests_completed", statistics.CompletedQuests());
                        parameters.Add("total_orders_completed", statistics.CompletedOrders());
                        parameters.Add("total_in_app_time", statistics.TotalTimePlayed());
                        return parameters;
                      });
}

// For events that need nothing from the statistics but the common ending. The finished parameters
// are wrapped in a function for the overload above; it returns a copy, so calling it again would
// give the same answer. Callers write out the type AnalyticsParameters, which selects this
// overload.
void SendScavengerHunt(IAnalyticsManager& analytics, const char* name,
                       AnalyticsParameters parameters) {
  SendScavengerHunt(analytics, name, [parameters = std::move(parameters)](const PlayStatistics&) {
    return parameters;
  });
}

}  // namespace

void SeasonEvents::ZidezadePassEventStart(IAnalyticsManager& analytics, int eventUid,
                                          int rewardsAmount) {
  SendStart(analytics, "zidezade_pass_started", eventUid, rewardsAmount);
}

void SeasonEvents::ZidezadePassEventStandardGoldenTicket(IAnalyticsManager& analytics, int eventUid,
                                                         int lastRewardId, double daysPassed,
                                                         double daysLeft) {
  SendGoldenTicket(analytics, "zidezade_pass_golden_ticket", eventUid, lastRewardId, daysPassed,
                   daysLeft);
}

// Sends the same parameters as the standard ticket; only the ending _super in the name tells the
// two apart.
void SeasonEvents::ZidezadePassEventVariantGoldenTicket(IAnalyticsManager& analytics, int eventUid,
                                                        int lastRewardId, double daysPassed,
                                                        double daysLeft) {
  SendGoldenTicket(analytics, "zidezade_pass_golden_ticket_super", eventUid, lastRewardId,
                   daysPassed, daysLeft);
}

void SeasonEvents::ZidezadePassEventProgressionRewards(IAnalyticsManager& analytics, int eventUid,
                                                       int rewardId, const RewardAmounts& rewards,
                                                       bool isPremium) {
  // The rewards become text right here, before the function is handed over, so the caller's map
  // need not live any longer than this call. Two of item 1001 and one of 2003 give
  // "1001#2/2003#1".
  analytics.SendEvent(
      "zidezade_pass_progression_rewards", Sinks::Firebase,
      [=, text = DictionaryWithAmountToString(rewards)](const PlayStatistics& statistics) {
        AnalyticsParameters parameters = Progression(statistics, eventUid, rewardId, text);
        parameters.Add("special_offer", isPremium);
        // Read when the parameters are built, so the rewards just claimed are included only if the
        // caller has counted them before reporting.
        parameters.Add("lifetime_rewards_claimed", statistics.PassLifetimeRewardsClaimed());
        return parameters;
      });
}

void SeasonEvents::DashEventStart(IAnalyticsManager& analytics, int eventUid, int rewardsAmount) {
  SendStart(analytics, "dash_event_started", eventUid, rewardsAmount);
}

// Like the progression of the pass, but without special_offer, and with the Dash's own lifetime
// counter under the same parameter name. Mixing up the two counters would still compile.
void SeasonEvents::DashEventProgressionRewards(IAnalyticsManager& analytics, int eventUid,
                                               int rewardId, const RewardAmounts& rewards) {
  analytics.SendEvent(
      "dash_event_progression_rewards", Sinks::Firebase,
      [=, text = DictionaryWithAmountToString(rewards)](const PlayStatistics& statistics) {
        AnalyticsParameters parameters = Progression(statistics, eventUid, rewardId, text);
        parameters.Add("lifetime_rewards_claimed", statistics.DashLifetimeRewardsClaimed());
        return parameters;
      });
}

void SeasonEvents::ScavengerHuntStarted(IAnalyticsManager& analytics, int eventUid) {
  SendScavengerHunt(analytics, "scavenger_hunt_started",
                    AnalyticsParameters{{"event_uid", eventUid}});
}

void SeasonEvents::ScavengerHuntFirstInteraction(IAnalyticsManager& analytics, int eventUid,
                                                 float timeSinceOpen) {
  // Both values are known to the caller, so the parameters are built at once and only the closing
  // totals come from the statistics.
  SendScavengerHunt(
      analytics, "scavenger_hunt_first_interaction",
      AnalyticsParameters{{"event_uid", eventUid}, {"time_after_start", timeSinceOpen}});
}

void SeasonEvents::ScavengerHuntFreeMilestone(IAnalyticsManager& analytics, int eventUid,
                                              int trackIndex, const RewardAmounts& reward) {
  // Uses a function because lifetime_total_milestones comes from the statistics; the reward is
  // turned into text beforehand, as for the pass.
  SendScavengerHunt(
      analytics, "scavenger_hunt_free_milestone",
      [=, text = DictionaryWithAmountToString(reward)](const PlayStatistics& statistics) {
        return AnalyticsParameters{
            {"event_uid", eventUid},
            {"track_milestone_index", trackIndex},
            {"lifetime_total_milestones", statistics.FindingsLifetimeMilestonesUnlocked()},
            {"free_reward", text}};
      });
}

void SeasonEvents::ScavengerHuntPremiumMilestone(IAnalyticsManager& analytics, int eventUid,
                                                 const PremiumMilestone& milestone) {
  // Capturing by value copies the whole milestone, although it came in as a reference, so its
  // texts and maps remain valid for a later call. The rewards can therefore wait until then to be
  // turned into text.
  SendScavengerHunt(
      analytics, "scavenger_hunt_premium_milestone", [=](const PlayStatistics& statistics) {
        // Some names change on the way out: purchaseType is sent as currency_type and currencyCode
        // as IAP_currency. The free rewards ahead are numbered by distance, nextFreeReward as 1
        // and freeRewardAfterNext as 2.
        return AnalyticsParameters{
            {"event_uid", eventUid},
            {"paid_milestone_index", milestone.index},
            {"track_milestone_index", milestone.trackIndex},
            {"currency_type", milestone.purchaseType},
            {"cost", milestone.cost},
            {"IAP_currency", milestone.currencyCode},
            {"premium_reward", DictionaryWithAmountToString(milestone.premiumReward)},
            {"next_free_reward_1", DictionaryWithAmountToString(milestone.nextFreeReward)},
            {"next_free_reward_2", DictionaryWithAmountToString(milestone.freeRewardAfterNext)},
            {"lifetime_paid_milestones", statistics.FindingsLifetimePremiumMilestonesUnlocked()}};
      });
}

void SeasonEvents::ScavengerHuntCompleted(IAnalyticsManager& analytics, int eventUid,
                                          int totalTrackSize, float timeSinceOpen,
                                          float timeUntilEnd, int premiumTrackSize) {
  // The two times are sent in seconds, unrounded, and the premium size comes last. Numbers convert
  // into one another silently, so arguments in the wrong order would not be noticed by the
  // compiler: 20, 12.5, 3.5, 6 stand for size, passed, remaining and premium size.
  SendScavengerHunt(analytics, "scavenger_hunt_completed",
                    AnalyticsParameters{{"event_uid", eventUid},
                                        {"total_track_size", totalTrackSize},
                                        {"time_after_start", timeSinceOpen},
                                        {"time_remaining", timeUntilEnd},
                                        {"premium_milestone_size", premiumTrackSize}});
}

void SeasonEvents::ScavengerHuntEnded(IAnalyticsManager& analytics, int eventUid, int trackIndex,
                                      const RewardAmounts& lastRewards, int totalTrackSize) {
  // The last rewards are written out before the event is sent, so nothing here refers to the
  // caller's map afterwards. An empty map gives an empty text.
  SendScavengerHunt(
      analytics, "scavenger_hunt_ended",
      AnalyticsParameters{{"event_uid", eventUid},
                          {"track_milestone_index", trackIndex},
                          {"last_rewards_claimed", DictionaryWithAmountToString(lastRewards)},
                          {"total_track_size", totalTrackSize}});
}
