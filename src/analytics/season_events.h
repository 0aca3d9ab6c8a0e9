/*
 * Declares the reports as static functions that take the manager by reference, so there is no
 * object to create and no state to keep. Rewards are passed as maps from an item's id to its
 * amount and leave as one text each. Functions with the same start of name belong to one event,
 * which eventUid identifies across its reports.
 */
#pragma once

#include <string>

#include "base/ordered_map.h"

class IAnalyticsManager;

// What is reported of the season pass, the Dash and the Findings; reports call the Findings a
// scavenger hunt.
struct SeasonEvents {
  using RewardAmounts = OrderedMap<std::string, int>;

  // The rewards are given as a total, 40 for example, not as the number claimed so far.
  static void ZidezadePassEventStart(IAnalyticsManager& analytics, int eventUid, int rewardsAmount);
  static void ZidezadePassEventStandardGoldenTicket(IAnalyticsManager& analytics, int eventUid,
                                                    int lastRewardId, double daysPassed,
                                                    double daysLeft);
  static void ZidezadePassEventVariantGoldenTicket(IAnalyticsManager& analytics, int eventUid,
                                                   int lastRewardId, double daysPassed,
                                                   double daysLeft);
  // isPremium goes out under the name special_offer.
  static void ZidezadePassEventProgressionRewards(IAnalyticsManager& analytics, int eventUid,
                                                  int rewardId, const RewardAmounts& rewards,
                                                  bool isPremium);

  static void DashEventStart(IAnalyticsManager& analytics, int eventUid, int rewardsAmount);
  static void DashEventProgressionRewards(IAnalyticsManager& analytics, int eventUid, int rewardId,
                                          const RewardAmounts& rewards);

  // Bundles what one premium milestone reports, which would otherwise be a long row of similar
  // arguments. It can be filled by position, so moving a field changes what existing callers say.
  struct PremiumMilestone {
    int index = 0;       // among the paid ones
    int trackIndex = 0;  // among all
    // Sent as it stands, for example "IAP".
    std::string purchaseType;
    double cost = 0;
    std::string currencyCode;
    RewardAmounts premiumReward;
    RewardAmounts nextFreeReward;
    RewardAmounts freeRewardAfterNext;
  };

  // Times are seconds.
  static void ScavengerHuntStarted(IAnalyticsManager& analytics, int eventUid);
  static void ScavengerHuntFirstInteraction(IAnalyticsManager& analytics, int eventUid,
                                            float timeSinceOpen);
  static void ScavengerHuntFreeMilestone(IAnalyticsManager& analytics, int eventUid, int trackIndex,
                                         const RewardAmounts& reward);
  static void ScavengerHuntPremiumMilestone(IAnalyticsManager& analytics, int eventUid,
                                            const PremiumMilestone& milestone);
  // The size of the whole track comes first and that of its premium part last, with the two times
  // between them.
  static void ScavengerHuntCompleted(IAnalyticsManager& analytics, int eventUid, int totalTrackSize,
                                     float timeSinceOpen, float timeUntilEnd, int premiumTrackSize);
  static void ScavengerHuntEnded(IAnalyticsManager& analytics, int eventUid, int trackIndex,
                                 const RewardAmounts& lastRewards, int totalTrackSize);
};
