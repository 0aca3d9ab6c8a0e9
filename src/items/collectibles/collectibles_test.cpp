/*
 * Collects the different kinds of collectibles on a test board and checks what they give, what is
 * announced and what stays on the board. The stopwatch tests cover its question and what counts as
 * waiting. The tea tests cover how its time adds up, pauses, survives a restart and withstands a
 * clock that is set back.
 */
#include <gmock/gmock.h>

#include "board/input/confirmations.h"
#include "economy/collect_announcer.h"
#include "items/chests/chest_model.h"
#include "items/collectibles/collectible_item_manager_model.h"
#include "items/collectibles/infinite_energy.h"
#include "items/generators/manual_source_item_model.h"
#include "items/testing/test_items.h"

namespace {

class Collectibles : public testing::Test, public TestItems, public Items {
 protected:
  Collectibles() { Start(); }
  // Uses a fixed cell, so a test can look at {0, 0} to see whether the item was taken or kept.
  void Collect(int itemId) {
    Put({0, 0}, itemId);
    Use({0, 0});
  }
};

TEST_F(Collectibles, GiveWhatTheTableSaysAtTheSecondTapAndFly) {
  std::vector<int> flying;
  const Subscription watch = Get<CollectAnnouncer>().OnItemCollected.Subscribe(
      [&](const CollectedItem& collected) { flying.push_back(collected.item->id); });
  Put({8, 0}, kGem);
  // A single tap selects the gem and does not collect it, so the 50 gems stay as they are.
  Pointer().Tap({8, 0});
  EXPECT_EQ(Gems(), 50);

  for (const int id : {900001, 901002, 902001, 903001}) Collect(id);
  EXPECT_EQ(Gems(), 53);
  EXPECT_EQ(purse.Coins().Current(), 20);
  EXPECT_EQ(Energy(), 109);
  EXPECT_EQ(purse.level.Experience(), 3);
  EXPECT_THAT(flying, testing::ElementsAre(900001, 901002, 902001, 903001));
  EXPECT_EQ(IdAt({0, 0}), 0);

  // The gem left over from the first tap vanishes like a collected one, but the count stays at 53.
  Get<ICollectibleItemManagerModel>().FakeCollect(At({8, 0}));
  EXPECT_EQ(IdAt({8, 0}), 0);
  EXPECT_EQ(Gems(), 53);
}

TEST_F(Collectibles, OfEventsAreToldToThemOrLoggedWhenTheyAreOver) {
  purse.catalog.provider.SubscribeItemSettings(1500, TestCatalog::KiteDay().items);
  int points = 0;
  const Subscription watch = Get<ICollectibleItemManagerModel>().OnLiveOpsItemCollected.Subscribe(
      [&](const ItemRecord& item) { points += item->liveOpsCollectible->pointsAmount; });
  Collect(301002);
  EXPECT_EQ(points, 7);

  // No dash is running here: the item is used up all the same, and the error is what tells of it.
  Collect(300000);
  EXPECT_EQ(IdAt({0, 0}), 0);
  EXPECT_THAT(errors, testing::ElementsAre(testing::StartsWith("Dash event is not in progress")));
}

TEST_F(Collectibles, AStopwatchAsksFirstAndThenSkipsOnceForAllThatWaits) {
  for (const auto& [cell, id] : {std::pair(Vec2Int{8, 0}, kToolbox), {{8, 1}, kPinata}}) {
    auto& source = *Put(cell, id).Part<ManualSourceItemModel>();
    source.EmptyCharges();
  }
  Put({8, 2}, kHandbag).Part<ChestModel>()->Open();
  // Put down but not opened, so the skip must leave it closed.
  Put({8, 3}, kHandbag);
  EXPECT_TRUE(purse.energy.Consume(50));
  auto& question = Get<HourglassConfirmationModel>();

  Collect(kStopwatch);
  question.CancelHourglassPopup();
  EXPECT_EQ(IdAt({0, 0}), kStopwatch);
  EXPECT_EQ(Charges({8, 0}), 0);

  Use({0, 0});
  question.ConfirmHourglassPopup();
  // Confirmed twice on purpose: the first answer removes the stopwatch, so the second must not
  // skip again. Of 100 energy 50 were spent, and a single skip brings back 7.
  question.ConfirmHourglassPopup();
  Wait(1);
  EXPECT_EQ(IdAt({0, 0}), 0);
  EXPECT_EQ(Charges({8, 0}), 25);
  EXPECT_EQ(Charges({8, 1}), 0);  // costs no energy
  EXPECT_TRUE(PartAt<ChestModel>({8, 2}).IsOpen());
  EXPECT_FALSE(PartAt<ChestModel>({8, 3}).IsOpen());
  EXPECT_EQ(Energy(), 57);
}

TEST_F(Collectibles, AStopwatchIsKeptWhileNothingWaits) {
  Put({8, 0}, kPinata).Part<ManualSourceItemModel>()->EmptyCharges();  // never refills
  auto& toolbox = *Put({8, 1}, kToolbox).Part<ManualSourceItemModel>();
  // One charge above the maximum, so the toolbox has nothing to wait for. The empty piñata, the
  // closed handbag and the full energy do not count as waiting either.
  toolbox.OverrideCharges(toolbox.MaxItemCharges() + 1);
  auto& handbag = *Put({8, 2}, kHandbag).Part<ChestModel>();
  int questions = 0;
  const Subscription asked = Get<HourglassConfirmationModel>().OnHourglassClicked.Subscribe(
      [&](const auto&) { ++questions; });
  Collect(kStopwatch);
  EXPECT_EQ(questions, 0);
  EXPECT_THAT(refusals, testing::ElementsAre(ToastNotificationType::NothingWaits));

  // From here on there is one reason to ask at a time: a toolbox that is not full, then an opening
  // handbag, then one missing energy. The previous reason is undone before the next, and the
  // unanswered questions leave the stopwatch in place.
  toolbox.OverrideCharges(99);
  Use({0, 0});
  EXPECT_EQ(questions, 1);
  toolbox.RefillCharges();
  handbag.Open();
  Use({0, 0});
  EXPECT_EQ(questions, 2);
  handbag.Close();
  EXPECT_TRUE(purse.energy.Consume(1));
  Use({0, 0});
  EXPECT_EQ(questions, 3);
}

TEST_F(Collectibles, TeaAddsUpAndRunsOnOverARestart) {
  Put({4, 3}, kToolbox);
  Collect(kTea);
  Collect(kTea + 1);
  // The tap is free while the tea lasts, so the energy stays at 100.
  Use({4, 3});
  EXPECT_EQ(Energy(), 100);

  // Two and five minutes make seven; six of them pass while the game is closed, which leaves 60
  // seconds.
  TestItems later(Close(TimeSpan::FromMinutes(6)));
  later.Start();
  EXPECT_NEAR(later.Get<IInfiniteEnergyModel>().Duration().TotalSeconds(), 60, 1);
  later.Use({4, 3});
  EXPECT_EQ(later.Energy(), 100);
  // The last minute runs out here, so the next tap costs one energy again.
  later.Pass(1);
  later.Use({4, 3});
  EXPECT_EQ(later.Energy(), 99);
}

TEST_F(Collectibles, TeaKeptWarmLastsAsLongAsBefore) {
  Collect(kTea);
  {
    // While this is held, five minutes pass and the two minutes of tea stay whole. The block ends
    // the hold, and the time then runs on: 1.5 minutes later 30 seconds are left.
    const UIHold warm = Get<IInfiniteEnergyModel>().KeepWarm();
    Pass(5);
    EXPECT_NEAR(Get<IInfiniteEnergyModel>().Duration().TotalSeconds(), 120, 1);
  }
  Pass(1.5);
  EXPECT_NEAR(Get<IInfiniteEnergyModel>().Duration().TotalSeconds(), 30, 1);
  Pass(1);
  EXPECT_FALSE(Get<IInfiniteEnergyModel>().IsActive());
}

TEST_F(Collectibles, TeaLastsNoLongerBecauseTheClockWasAhead) {
  const TimeSpan ahead = TimeSpan::FromDays(10);
  Collect(kTea);  // two minutes, and five
  Collect(kTea + 1);
  // The tea now seems to have been drunk ten days in the future. Counted from there it would last
  // ten days too long; the seven minutes must hold instead.
  purse.clock.Advance(-ahead);
  Pass(1);
  EXPECT_NEAR(Get<IInfiniteEnergyModel>().Duration().TotalMinutes(), 7, 0.1);

  // Ten minutes outlast the seven, so the tea is over before the clock goes back again, and the
  // restart must not revive it.
  Pass(10);
  TestItems later(Close(-ahead));
  later.Start();
  EXPECT_FALSE(later.Get<IInfiniteEnergyModel>().IsActive()) << "it was over";
}

TEST_F(Collectibles, TeaFirstSwitchesElbowGreaseOff) {
  purse.quests.CompleteUpTo(10);
  purse.superCharge.IncrementActiveBuff();
  Collect(kTea);
  // The first use ends the other boost and keeps the tea, with a message; it takes a second use to
  // drink it.
  EXPECT_EQ(IdAt({0, 0}), kTea);
  EXPECT_FALSE(purse.superCharge.IsActive());
  EXPECT_THAT(refusals, testing::ElementsAre(ToastNotificationType::InfiniteEnergyWithSuperCharge));
  Use({0, 0});
  EXPECT_TRUE(Get<IInfiniteEnergyModel>().IsActive());
}

}  // namespace
