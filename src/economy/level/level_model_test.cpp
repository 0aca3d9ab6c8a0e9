/*
 * Plays levels through a TestPurse, which joins the level model to wallets, energy, analytics and
 * a recording reward box. Some tests use its own level settings, others set a small list to make
 * the sums easy to follow. Closing a purse and building another from the result checks what the
 * save keeps.
 */
#include <gmock/gmock.h>

#include <climits>

#include "economy/testing/test_purse.h"

using testing::ElementsAre;

TEST(Level, RisesAsFarAsTheExperienceReachesAndPaysEachLevelOnce) {
  TestPurse purse;
  std::vector<int> told;
  const Subscription changes =
      purse.level.OnLevelChange.Subscribe([&](int level, const auto&) { told.push_back(level); });
  purse.level.AddExperience(45);
  // A negative amount is ignored, so the 5 left over from 45 are still there after the reload.
  purse.level.AddExperience(-5);
  EXPECT_THAT(told, ElementsAre(2, 3));
  EXPECT_EQ(purse.analytics.Count("level_up"), 2);
  EXPECT_THAT(purse.rewardBox.entries,
              ElementsAre(RecordedRewardQueues::Entry{0, 100001, RewardSource::LevelUp}));

  TestPurse again(purse.Close());
  EXPECT_EQ(again.level.Level(), 3);
  EXPECT_EQ(again.level.Experience(), 5);
  EXPECT_EQ(again.energy.CurrentEnergy(), 130);
  EXPECT_EQ(again.Gems().Current(), 53);
  EXPECT_TRUE(again.rewardBox.entries.empty());
}

TEST(Level, JudgesExperienceAmongItsRewardsOnlyAfterItHasRisen) {
  const GenericRewardSettings experience = {.experienceReward = {{25}}};
  const GenericRewardSettings coin = {.currencyReward = {{CurrencyType::Soft, 1}}};
  TestPurse purse;
  purse.levelSettings.Set({{{2, 10, {experience, coin}}, {3, 20, {coin}}}});
  // The 10 are spent on level 2, whose reward brings 25. Judged before the level had risen, they
  // would meet the objective of 10 again. Judged after it, they pay the 20 for level 3 and leave
  // 5.
  purse.level.AddExperience(10);
  EXPECT_EQ(purse.level.Level(), 3);
  EXPECT_EQ(purse.Coins().Current(), 2);

  // At the highest level nothing is spent any more: 5 and 50 make 55.
  purse.level.AddExperience(50);
  EXPECT_EQ(purse.level.Level(), 3);
  EXPECT_EQ(purse.level.Experience(), 55);
  EXPECT_EQ(purse.level.ExperienceObjective(), ILevelModel::kNoObjective);
}

TEST(Level, OfADamagedSaveIsTheFirst) {
  PurseSave save;
  save.player.level.OrNew().level = INT_MIN;
  const TestPurse purse(save);
  EXPECT_EQ(purse.level.Level(), 1);
  EXPECT_TRUE(purse.rewardBox.entries.empty());
}

TEST(Level, CatchesUpWithALoweredObjectiveWhenAMapStarts) {
  TestPurse purse;
  purse.level.AddExperience(12);
  const GenericRewardSettings coins = {.currencyReward = {{CurrencyType::Soft, 9}}};
  purse.levelSettings.Set({{{3, 20, {}}, {2, 10, {coins}}}});
  std::vector<std::pair<int, size_t>> told;
  const Subscription changes = purse.level.OnLevelChange.Subscribe(
      [&](int level, const auto& rewards) { told.emplace_back(level, rewards.size()); });
  purse.level.Initialize();
  // First comes the current level with the reward still ahead, then level 2 with the same list,
  // now paid. Level 3 has no rewards and would show 0.
  EXPECT_THAT(told, ElementsAre(std::pair(1, 1), std::pair(2, 1)));
  EXPECT_EQ(purse.Coins().Current(), 9);
}
