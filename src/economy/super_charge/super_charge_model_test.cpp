/*
 * Plays the super charge through a TestPurse with the built-in settings, opening levels by
 * completing quests and reading costs, drops and events. The numbers expected here are those of
 * that configuration: costs of 2, 4 and 8, with two levels open after quest 20 and the third after
 * quest 28. The last test drives BuffManagerModel alone with two bare providers.
 */
#include <gmock/gmock.h>

#include "economy/testing/test_purse.h"

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

constexpr int kBoltId = 101000;

// Reads the cost after each step, so the result leaves out the cost before the first one.
std::vector<int> CostsOfSteps(TestPurse& purse, int steps) {
  std::vector<int> costs;
  for (int i = 0; i < steps; ++i) {
    purse.superCharge.IncrementActiveBuff();
    costs.push_back(purse.superCharge.GetEnergyBuffForCurrentSource(BoardItemType::Source));
  }
  return costs;
}

}  // namespace

TEST(SuperCharge, StepsThroughTheUnlockedLevelsAndOff) {
  TestPurse purse;
  std::vector<int> announced;
  const Subscription news =
      purse.superCharge.OnLevelEnabled.Subscribe([&](int level) { announced.push_back(level); });
  // No level is unlocked yet, so a step leaves it off at the plain cost.
  EXPECT_THAT(CostsOfSteps(purse, 1), ElementsAre(1));
  purse.quests.CompleteUpTo(20);
  EXPECT_THAT(CostsOfSteps(purse, 3), ElementsAre(2, 4, 1));
  EXPECT_FALSE(purse.superCharge.IsCurrentMaxLevelAtMaxAvailable());
  purse.quests.CompleteUpTo(28);
  EXPECT_THAT(CostsOfSteps(purse, 4), ElementsAre(2, 4, 8, 1));
  EXPECT_TRUE(purse.superCharge.IsCurrentMaxLevelAtMaxAvailable());
  // Each id comes once, though the quests advanced twice: TakeNewLevels leaves out the ids it
  // already holds.
  EXPECT_THAT(announced, ElementsAre(1, 2, 3));
}

TEST(SuperCharge, RaisesDropsAsFarAsTheirFamilyGoesButNotThoseOfLuggage) {
  TestPurse purse;
  purse.quests.CompleteUpTo(20);
  // Two steps reach the second level, which raises drops by up to two.
  CostsOfSteps(purse, 2);
  // Ids of a family are in a row, so the first gap marks its top.
  int top = kBoltId;
  while (purse.catalog.provider.Find(top + 1)) ++top;

  const ISuperChargeModel& grease = purse.superCharge;
  EXPECT_EQ(grease.GetDropBuffForCurrentSource(kBoltId, BoardItemType::Source), 2);
  EXPECT_EQ(grease.GetDropBuffForCurrentSource(top - 1, BoardItemType::Source), 1);
  EXPECT_EQ(grease.GetDropBuffForCurrentSource(top, BoardItemType::Source), 0);
  EXPECT_EQ(grease.GetDropBuffForCurrentSource(kBoltId, BoardItemType::ChestSource), 0);
  EXPECT_EQ(grease.GetEnergyBuffForCurrentSource(BoardItemType::ChestSource), 1);
}

TEST(SuperCharge, IsAsItWasLeftAfterARestartUntilTeaSwitchesItOff) {
  TestPurse first;
  first.quests.CompleteUpTo(10);
  EXPECT_FALSE(TestPurse(first.Close()).superCharge.IsActive());
  CostsOfSteps(first, 1);

  TestPurse purse(first.Close());
  EXPECT_EQ(purse.superCharge.GetEnergyBuffForCurrentSource(BoardItemType::Source), 2);
  // UpdateFeatureUnlock takes in the levels already open without announcing them.
  EXPECT_EQ(purse.analytics.Count("booster_unlocked"), 0);
  int updates = 0;
  const Subscription updated = purse.superCharge.OnUpdated.Subscribe([&] { ++updates; });
  purse.superCharge.HandleInfiniteEnergyActivationRequest();
  purse.superCharge.HandleInfiniteEnergyActivationRequest();
  EXPECT_EQ(updates, 1);
  EXPECT_EQ(purse.superCharge.GetDropBuffForCurrentSource(kBoltId, BoardItemType::Source), 0);
}

// Place 2 is beyond the one unlocked level, so CurrentLevel is empty. The first step goes to off
// at cost 1, and the second to place 0 at cost 2.
TEST(SuperCharge, WithASavedLevelThatIsGoneCostsOneAndStepsToOff) {
  TestPurse purse({.superCharge = {2}});
  purse.quests.CompleteUpTo(10);
  EXPECT_EQ(purse.superCharge.CurrentEnergyCost(), 1);
  EXPECT_THAT(CostsOfSteps(purse, 2), ElementsAre(1, 2));
}

TEST(SuperCharge, ReportsTapsByTheirCostOnceItIsUnlocked) {
  TestPurse purse;
  // Not counted, for no level is unlocked; otherwise the x1 count below would be 2.
  purse.superCharge.HandleSuccessfulSourceTap(BoardItemType::Source);
  purse.taps.SendSourceTapsAnalytics();
  EXPECT_EQ(purse.analytics.Count("booster_source_taps"), 0);

  purse.quests.CompleteUpTo(10);
  purse.superCharge.HandleSuccessfulSourceTap(BoardItemType::Source);
  CostsOfSteps(purse, 1);
  // ChestSource is forbidden, so this leaves the counts alone.
  purse.superCharge.HandleSuccessfulSourceTap(BoardItemType::ChestSource);
  purse.superCharge.HandleNoEnergySourceTap(BoardItemType::Source);
  purse.taps.SendSourceTapsAnalytics();
  EXPECT_THAT(
      purse.analytics.events,
      Contains(HasSubstr(R"(0,"successful_source_taps_x1":1,"no_energy_source_taps_x2":1})")));
}

TEST(Buffs, AddUpWithoutTheirFractions) {
  BuffManagerModel buffs;
  IBuffProvider a, b;
  buffs.SubscribeProvider(a);
  buffs.SubscribeProvider(b);
  a.OnBuffUpdated.Raise({&a, BuffType::SuperChargeDrop, 7});
  // Replaces the 7. Both providers then give 1.5, cut to 1 each before adding, which makes 2.
  a.OnBuffUpdated.Raise({&a, BuffType::SuperChargeDrop, 1.5f});
  b.OnBuffUpdated.Raise({&b, BuffType::SuperChargeDrop, 1.5f});
  EXPECT_EQ(buffs.SuperChargeDropBuff(), 2);
  a.OnBuffExpired.Raise({&a, BuffType::SuperChargeDrop});
  EXPECT_EQ(buffs.SuperChargeDropBuff(), 1);
  EXPECT_EQ(buffs.SuperChargeEnergyBuff(), 0);
}
