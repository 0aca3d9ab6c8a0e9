/*
 * Checks through TestPurse that switches open at the right quest, stay open when settings change
 * later, and cope with listeners that add switches while others are being judged; the last test
 * covers the choice of segments. CompleteUpTo() drives the progress, and the results are read
 * through the models or the save.
 */
#include <gmock/gmock.h>

#include "economy/testing/test_purse.h"

using testing::ElementsAre;
using testing::Pair;

namespace {

FeatureUnlockSettings AfterQuests(int count) { return {FeatureUnlockType::CompletedQuests, count}; }

}  // namespace

TEST(FeatureUnlocks, OpenQuestByQuest) {
  using enum FeatureSwitch;
  // Features that open at the same quest stand in table order, because the model switches on and
  // announces them one by one: at quest 8 InventoryTutorial is announced before CobwebUnlock is
  // on.
  const std::map<int, std::vector<FeatureSwitch>> expected = {
      {1, {Sale}},
      {2, {EnergyBuy}},
      {3, {SoftCurrencyDrop}},
      {5, {DailyRewards}},
      {7, {BubbleItem}},
      {8, {InventoryTutorial, CobwebUnlock}},
      {9, {InventoryForceUnlock, RestorationCustomization, ConvenientOrders}},
      {12, {PriceReduce}}};
  TestPurse purse;
  std::map<int, std::vector<FeatureSwitch>> opened;
  std::set<FeatureSwitch> seen;
  const Subscription changes = purse.unlocks.OnFeatureUnlockChanged.Subscribe([&] {
    for (const FeatureSwitchRow& row : kFeatureSwitches) {
      if (!purse.unlocks.IsEnabled(row.feature) || !seen.insert(row.feature).second) continue;
      opened[purse.quests.completed].push_back(row.feature);
    }
  });
  purse.quests.CompleteUpTo(30);
  EXPECT_EQ(opened, expected);
}

TEST(FeatureUnlocks, StayOpenWhateverTheSettingsSayLater) {
  TestPurse purse;
  PurseSettings later = PurseSettings::BuiltIn();
  // The running purse still opens BubbleItem at 7; the raised count of 9 cannot close it after
  // reloading, because the saved flag is on.
  later.unlocks.features[FeatureSwitch::BubbleItem] = AfterQuests(9);
  later.unlocks.features[FeatureSwitch::PriceReduce] = AfterQuests(0);
  purse.unlockSettings.Set(later.unlocks);
  purse.quests.CompleteUpTo(7);
  EXPECT_FALSE(purse.unlocks.IsPriceReduceEnabled());  // conditions are read once a map

  const TestPurse again(purse.Close(), later);
  EXPECT_TRUE(again.unlocks.IsBubbleItemEnabled());
  EXPECT_TRUE(again.unlocks.IsPriceReduceEnabled());
  EXPECT_TRUE(again.save.unlocks.riggedDropsEnabled);
}

TEST(FeatureUnlocks, OfTheShopAndOfEventsGoByTheConditionsThatTheyBring) {
  PurseSettings settings = PurseSettings::BuiltIn();
  settings.unlocks.shopSections = {
      {ShopSection::FlashSale, {{FeatureUnlockType::SpecificQuest, 99}}},
      {ShopSection::DailySale, {{FeatureUnlockType::SpecificQuest, 2}}},
      {ShopSection::HardCurrency, std::nullopt}};
  TestPurse purse({}, settings);
  purse.unlocks.UpdateEventSettings(FeatureSwitch::DashEvent, AfterQuests(1));
  // Replaces the count of 1 before a quest is done, so three quests fall short of 4; the count of
  // 3 set later is met at once.
  purse.unlocks.UpdateEventSettings(FeatureSwitch::DashEvent, AfterQuests(4));
  purse.quests.CompleteUpTo(3);
  EXPECT_THAT(purse.unlocks.ShopSectionsEnabled(),
              ElementsAre(Pair(ShopSection::FlashSale, false), Pair(ShopSection::DailySale, true),
                          Pair(ShopSection::HardCurrency, false)));
  EXPECT_FALSE(purse.unlocks.IsDashEventEnabled());
  purse.unlocks.UpdateEventSettings(FeatureSwitch::DashEvent, AfterQuests(3));
  EXPECT_TRUE(purse.unlocks.IsDashEventEnabled());
}

TEST(FeatureUnlocks, ASwitchThatGoesOnMayBringOthers) {
  TestPurse purse;
  const auto& first = purse.unlocks.GetNotifier(1, AfterQuests(1));
  // Were the count of 0 taken up, the switch would open here, before the subscription, and
  // firstChanges would stay 0.
  EXPECT_EQ(&first, &purse.unlocks.GetNotifier(1, AfterQuests(0)));
  int firstChanges = 0;
  const Subscription waiting = first.OnFeatureUnlockChanged.Subscribe([&] {
    ++firstChanges;
    // Adds 48 switches while the model is still walking its list; their count of 1 is already met,
    // so each opens within its own GetNotifier() call.
    for (int id = 2; id < 50; ++id) purse.unlocks.GetNotifier(id, AfterQuests(1));
  });
  purse.quests.CompleteUpTo(1);
  EXPECT_EQ(firstChanges, 1);

  purse.unlocks.ClearAbsentLiveOpsTemplates({49});
  purse.quests.CompleteUpTo(2);
  EXPECT_THAT(purse.save.unlocks.liveOpsEvents, ElementsAre(Pair(49, true)));
  // The switch object outlasts its saved flag, so the reference stays usable and reads as off.
  EXPECT_FALSE(first.IsEnabled());
  purse.unlocks.GetNotifier(1, AfterQuests(1));
  EXPECT_TRUE(first.IsEnabled()) << "its event is back";
}

TEST(FeatureSegmenter, TakesTheHighestSegmentReachedElseTheFirst) {
  struct Segment {
    int minQuestUnlock;
  };
  const std::vector<Segment> segments = {{5}, {10}, {3}, {3}};
  TestPurse purse;
  // At 1 quest none fits, so the first is taken; at 3 the two segments of 3 tie and the earlier,
  // index 2, wins; at 7 the highest reached is 5.
  for (const auto& [quests, place] : {std::pair(1, 0), {3, 2}, {7, 0}, {10, 1}}) {
    purse.quests.CompleteUpTo(quests);
    EXPECT_EQ(purse.segmenter.GetSegmentSettings(segments), &segments[place]) << quests;
  }
  EXPECT_EQ(purse.segmenter.GetSegmentSettings(std::vector<Segment>()), nullptr);
}
