/*
 * Plays with luggage on a whole test board: a wait that ends between two sessions, one chest
 * opening at a time, paying to skip the wait, and merging open with closed. Time is moved by hand
 * in minutes, so the waits can be checked right up to their last moment.
 */
#include <gmock/gmock.h>

#include "items/chests/chest_manager_model.h"
#include "items/chests/chest_speed_up_model.h"
#include "items/testing/test_items.h"

namespace {

class Luggage : public testing::Test, public TestItems, public Items {
 protected:
  Luggage() { Start(); }
  ChestModel& Chest(Vec2Int cell) { return PartAt<ChestModel>(cell); }
};

TEST_F(Luggage, OpensWhileTheGameIsClosedGivesItsOneGemAndIsGone) {
  Put({4, 3}, kSuitcase);
  Use({4, 3});
  PutBubble({8, 6}, kHammer);
  const BoardSave save = Close(TimeSpan::FromHours(3));

  TestItems later(save);
  int opened = 0;
  // Subscribed before Start, because the chest is found to be open during it and a later listener
  // would miss the event.
  const Subscription watch =
      later.Get<IChestManagerModel>().OnChestOpened.Subscribe([&] { ++opened; });
  later.Start();
  EXPECT_EQ(opened, 1);
  EXPECT_EQ(later.IdAt({8, 6}), kCoin);
  for (int tap = 0; tap < 9; ++tap) later.Use({4, 3});
  EXPECT_EQ(later.Count(kGem), 1);
  EXPECT_EQ(later.Count(kSuitcase), 0);
  // Of 63 cells, nine hold what the nine taps gave and one holds the coin left by the bubble; the
  // cell of the used-up suitcase counts as empty.
  EXPECT_EQ(later.Count(0), 63 - 9 - 1);
  EXPECT_EQ(later.Energy(), 100);
}

TEST_F(Luggage, OpensOneAtATimeAndGoesOnWhenItIsMoved) {
  Put({0, 0}, kHandbag);
  Put({8, 0}, kBriefcase);
  Use({0, 0});
  Use({0, 0});
  Use({8, 0});
  EXPECT_THAT(refusals, testing::ElementsAre(ToastNotificationType::ChestOpening,
                                             ToastNotificationType::ChestLocked));
  // 6, 3.9 and 0.1 add up to the ten minutes of the handbag, so the move in between must not
  // restart the wait.
  Pass(6);
  Drop({0, 0}, {0, 5});
  Pass(3.9);
  EXPECT_TRUE(Chest({0, 5}).IsOpening());
  Pass(0.1);
  EXPECT_TRUE(Chest({0, 5}).IsOpen());
  Use({8, 0});
  EXPECT_TRUE(Chest({8, 0}).IsOpening());
}

TEST_F(Luggage, IsHurriedForAGemEveryFiveMinutesAndOnlyOnce) {
  auto& speedUp = Get<IChestSpeedUpModel>();
  BoardItemModel& briefcase = Put({0, 0}, kBriefcase);
  const auto hurry = [&] {
    return speedUp.SpeedUpChestOpening(briefcase, speedUp.GetSpeedUpPrice(briefcase).Info());
  };
  EXPECT_FALSE(hurry());
  ASSERT_TRUE(Get<IChestManagerModel>().TryOpen(briefcase));
  EXPECT_EQ(speedUp.GetSpeedUpPrice(briefcase).Value(), 6);
  // At a gem for five minutes, the 11 of 30 minutes that are left come to 2.2 and cost 3, so 50
  // gems become 47. The second try finds the chest open and takes nothing.
  Pass(19);
  EXPECT_TRUE(hurry());
  EXPECT_FALSE(hurry());
  EXPECT_TRUE(Chest({0, 0}).IsOpen());
  EXPECT_EQ(Gems(), 47);
}

TEST_F(Luggage, StaysOpenInAMergeOnlyWhenBothAre) {
  for (const bool areBothOpen : {false, true}) {
    Put({0, 0}, kHandbag).Part<ChestModel>()->SkipOpenTimer();
    Put({0, 1}, kHandbag);
    if (areBothOpen) Chest({0, 1}).SkipOpenTimer();
    Drop({0, 0}, {0, 1});
    EXPECT_EQ(Chest({0, 1}).IsOpen(), areBothOpen);
    // The same in both rounds: the charges of the merged item do not depend on the locks.
    EXPECT_EQ(Charges({0, 1}), 7);
  }
}

}  // namespace
