/*
 * Checks how rewards read from JSON are sorted into kinds, once for whole rewards and once for
 * their event part. Both tests run through a table of texts and expected kinds.
 */
#include "values/reward_kind.h"

#include <gtest/gtest.h>

#include "base/json.h"
#include "values/generic_reward_settings.h"

TEST(RewardKind, IsThatOfTheFirstPart) {
  using enum RewardKind;
  // Two rows hold two parts each and fix the order: currency before item, item before energy. A
  // board alone is no reward, while an empty event part already counts as LiveOps.
  const std::pair<const char*, RewardKind> cases[] = {
      {R"({})", Nothing},
      {R"({"boardId":1})", Nothing},
      {R"({"currencyReward":{"currencyAmount":5},"itemReward":{"itemId":5003,"amount":2}})",
       Currency},
      {R"({"itemReward":{"itemId":5003,"amount":2},"energyReward":{"amount":20}})", Item},
      {R"({"energyReward":{"amount":20}})", Energy},
      {R"({"experienceReward":{"amount":3}})", Experience},
      {R"({"genericLiveOpsReward":{}})", LiveOps},
      {R"({"genericIAPReward":{"isEventFindingsReward":true}})", IAP}};
  for (const auto& [text, kind] : cases) {
    // Prints the JSON on failure, since the rows have no names.
    EXPECT_EQ(KindOf(FromJson<GenericRewardSettings>(text)), kind) << text;
  }
}

TEST(RewardKind, OfAnEventTellsWhatItCounts) {
  using enum LiveOpsRewardKind;
  // One part per row, so this covers recognition and not precedence.
  const std::pair<const char*, LiveOpsRewardKind> cases[] = {
      {R"({})", Nothing},
      {R"({"eventCardPackId":4})", CardPack},
      {R"({"eventPointsReward":{"amount":1}})", EventPoints},
      {R"({"eventLevelUpgradeReward":{"amount":1}})", EventLevelUpgrade},
      {R"({"eventProgressionReward":{"amount":1}})", EventProgression},
      {R"({"smartReward":{"points":100}})", Smart}};
  for (const auto& [text, kind] : cases) {
    EXPECT_EQ(KindOf(FromJson<GenericLiveOpsRewardsSettings>(text)), kind) << text;
  }
}
