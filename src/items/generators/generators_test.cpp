/*
 * Plays generators on a whole test board: items are put on cells, tapped with Use, dragged with
 * Drop, and time goes by in minutes with Pass, while the recharge timer is read in seconds. A
 * toolbox holds 100 charges in four stacks of 25, each ten minutes of recharge; a full hen has
 * four eggs in her. Where a save matters, Close ends the first game and a second TestItems goes on
 * from what it returns. One test leaves the board aside and drives the drop control with scripted
 * random numbers.
 */
#include <gmock/gmock.h>

#include <map>

#include "board/reward_box/reward_inventory_model.h"
#include "items/extra_points.h"
#include "items/generators/auto_source_item_model.h"
#include "items/generators/manual_source_item_model.h"
#include "items/generators/source_item_drop_injector.h"
#include "items/generators/source_item_manager_model.h"
#include "items/testing/test_items.h"
#include "toolkit/pause_notifier.h"
#include "toolkit/testing/scripted_random.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

constexpr Vec2Int kNest = {4, 3};

class Generators : public testing::Test, public TestItems, public Items {
 protected:
  Generators() { Start(); }
  ManualSourceItemModel& PutGenerator(Vec2Int cell, int id = kToolbox) {
    return *Put(cell, id).Part<ManualSourceItemModel>();
  }
  static void UseUp(ManualSourceItemModel& source) {
    source.EmptyCharges();
    // The timer starts anew as well, so that the first stack is a full ten minutes away.
    source.ResetRechargeTimer();
  }
};

// In 35 minutes come three stacks of 25 and half the time of the next, hence 300 seconds left. The
// recharge then stops at 100.
TEST_F(Generators, RechargeInStacksAlsoWhileTheGameIsClosed) {
  UseUp(PutGenerator({0, 0}));
  TestItems later(Close(TimeSpan::FromMinutes(35)));
  later.Start();
  EXPECT_EQ(later.Charges({0, 0}), 75);
  EXPECT_NEAR(later.PartAt<ManualSourceItemModel>({0, 0}).RechargeTimer(), 300, 0.1);
  later.Pass(4.9);
  EXPECT_EQ(later.Charges({0, 0}), 75);
  later.Pass(0.2);
  EXPECT_EQ(later.Charges({0, 0}), 100);
  later.Pass(600);
  EXPECT_EQ(later.Charges({0, 0}), 100);
}

// The toolbox still lists the removed items, and its script still names them in the first 15 taps.
// The candle is all that is left to draw, so it has to stand in for the script too.
TEST_F(Generators, BringSomethingWithEachTapAlsoWhenTheGameHasJustLostMostOfIt) {
  PutGenerator({4, 3});
  ItemCatalog fewer = *purse.catalog.settings.Value();
  for (const int id : {kBolt, kScrewdriver, kFirefly}) fewer.Remove(id);
  purse.catalog.settings.Set(fewer);
  for (int tap = 0; tap < 20; ++tap) Use({4, 3});
  EXPECT_EQ(Count(kCandle), 20);
}

// After nine minutes the second tap puts the timer back to 600. Later the toolbox stands full for
// 20 minutes, and that wait makes up at once for the next charge taken.
TEST_F(Generators, EachTapStartsTheRechargeAnewButWaitingFullCounts) {
  auto& toolbox = PutGenerator({0, 0});
  Use({0, 0});
  Pass(9);
  Use({0, 0});
  EXPECT_NEAR(toolbox.RechargeTimer(), 600, 1);
  EXPECT_EQ(toolbox.CurrentItemCharges(), 98);

  Pass(10);
  Frames(2);
  Pass(20);
  Use({0, 0});
  EXPECT_TRUE(toolbox.IsFull());
}

TEST_F(Generators, FollowTheirScriptAndThenTheirTable) {
  auto& first = PutGenerator({0, 0});
  auto& second = PutGenerator({0, 1});
  purse.energy.SetInfiniteEnergyActive(true);
  std::vector<int> scripted;
  // The two toolboxes are tapped in turn and still move through a single script: four bolts, two
  // fireflies, three bolts and so on, 15 taps in all.
  for (int i = 0; i < 15; ++i) scripted.push_back(*(i % 2 ? first : second).CreateItem());
  EXPECT_THAT(scripted,
              ElementsAre(kBolt, kBolt, kBolt, kBolt, kFirefly, kFirefly, kBolt, kBolt, kBolt,
                          kFirefly, kBolt, kScrewdriver, kFirefly, kBolt, kFirefly));

  std::map<int, double> shares;
  first.OverrideCharges(10'000);
  // Over 10,000 draws the standard deviation of a share is at most 0.005, so a margin of 0.02
  // leaves room for chance.
  for (int i = 0; i < 10'000; ++i) shares[*first.CreateItem()] += 1e-4;
  EXPECT_EQ(shares.size(), 4u);
  EXPECT_NEAR(shares[kBolt], 0.50, 0.02);
  EXPECT_NEAR(shares[kScrewdriver], 0.12, 0.02);
  EXPECT_NEAR(shares[kFirefly], 0.30, 0.02);
  EXPECT_NEAR(shares[kCandle], 0.08, 0.02);
}

TEST_F(Generators, DropControlEndsARunOfBadLuckSoonerAsQuestsAreDone) {
  const SourceItemSettings settings = {.droppableItems = {{kBolt, 9}, {kFirefly, 1}},
                                       .dropControlSettings = {{102, {{0, 2}, {5, 1}}}}};
  // A 0 picks the first entry of the table, the bolt, so a firefly can come only from the drop
  // control.
  ScriptedRandom alwaysLow{0, 0, 0, 0, 0, 0, 0, 0};
  int misses = 0;
  SourceDropControlModel control(settings, misses, alwaysLow, purse.segmenter,
                                 purse.catalog.provider);
  std::vector<int> drops;
  for (int i = 0; i < 8; ++i) {
    // Before this two misses are needed and afterwards one: bolt, bolt, firefly, and then bolt and
    // firefly by turns.
    if (i == 3) purse.quests.CompleteUpTo(5);
    drops.push_back(control.GetItemId());
    control.HandleItemGenerated(drops.back());
  }
  EXPECT_THAT(drops, ElementsAre(kBolt, kBolt, kFirefly, kBolt, kFirefly, kBolt, kFirefly, kBolt));
}

// The cabinet holds 112 in stacks of 28. A full toolbox brings half of that, one with 150 brings
// all of it, and two empty ones still make one stack.
TEST_F(Generators, TakeTheirChargesIntoAMerge) {
  const struct {
    int first, second, merged;
  } cases[] = {{150, 100, 168}, {100, 100, 112}, {100, 0, 56}, {0, 0, 28}};
  for (const auto& each : cases) {
    PutGenerator({0, 0}).OverrideCharges(each.first);
    PutGenerator({0, 1}).OverrideCharges(each.second);
    Drop({0, 0}, {0, 1});
    EXPECT_EQ(IdAt({0, 1}), kToolCabinet);
    EXPECT_EQ(Charges({0, 1}), each.merged) << each.first << " and " << each.second;
  }
}

TEST_F(Generators, TakeEnergyOnlyForWhatReachesTheBoard) {
  auto& toolbox = PutGenerator(kNest);
  Use(kNest);
  EXPECT_EQ(IdAt({3, 3}), kBolt);
  EXPECT_EQ(Energy(), 99);

  // First the board is full, then a cell is free but the charges are gone. Neither tap may cost
  // energy, so it stays at 99.
  Fill(kEgg);
  Use(kNest);
  Clear({8, 6});
  toolbox.OverrideCharges(0);
  Use(kNest);
  EXPECT_EQ(Energy(), 99);
  EXPECT_THAT(refusals,
              ElementsAre(ToastNotificationType::FullBoard, ToastNotificationType::EmptySource));

  toolbox.OverrideCharges(5);
  // This leaves no energy at all, and the tap that cannot be paid must leave the free cell and the
  // five charges as they were.
  EXPECT_TRUE(purse.energy.Consume(99));
  Use(kNest);
  EXPECT_EQ(IdAt({8, 6}), 0);
  EXPECT_EQ(toolbox.CurrentItemCharges(), 5);
}

// The buff raises the price of the tap from 1 to 2 and lifts the bolt that the script begins with
// to a screwdriver.
TEST_F(Generators, DropHigherWithElbowGrease) {
  purse.quests.CompleteUpTo(10);
  purse.superCharge.IncrementActiveBuff();
  PutGenerator(kNest);
  Use(kNest);
  EXPECT_EQ(IdAt({3, 3}), kScrewdriver);
  EXPECT_EQ(Energy(), 98);
}

TEST_F(Generators, SleepBehindACobweb) {
  Put({0, 0}, kToolbox, kCobweb);
  Put(kNest, kHen, kCobweb);
  Use({0, 0});
  Pass(600);
  // The board has 63 cells and two hold the generators. Had the tap or the hen brought anything,
  // fewer than 61 would be empty.
  EXPECT_EQ(Count(0), 61);
}

TEST_F(Generators, ARodIsGoneAfterItsLastFreeTap) {
  PutGenerator(kNest, kRod);
  for (int i = 0; i < 8; ++i) Use(kNest);
  EXPECT_EQ(Count(kRod), 0);
  EXPECT_EQ(Count(116000) + Count(116001), 8);
  EXPECT_EQ(Energy(), 100);
  EXPECT_THAT(errors, IsEmpty());
}

// A mistake in the catalog can be put right, and then they are still there.
TEST_F(Generators, AreNeverUsedUpByACatalogThatForgetsTheirRechargeOrTheirTaps) {
  PutGenerator({0, 0}, kToolbox).EmptyCharges();
  PutGenerator({0, 1}, kToolCabinet);
  PutGenerator({0, 2}, kRod).EmptyCharges();
  TestItems later(Close());
  BoardItemsCatalogSettings catalog = TestCatalog::MainBoard();
  for (BoardItemSettings& item : catalog.items) {
    if (item.id == kToolbox) item.manualSource->rechargeCooldown = 0;
    if (item.id == kToolCabinet || item.id == kRod) item.manualSource->durability = -1;
  }
  later.purse.catalog.settings.Set(MakeCatalog(catalog));
  later.Start();
  later.Use({0, 1});
  EXPECT_EQ(later.IdAt({0, 0}), kToolbox);
  EXPECT_EQ(later.IdAt({0, 1}), kToolCabinet);
  // The rod alone is temporary, empty and without recharge, which is what EvaluateDepletedSources
  // removes. The empty toolbox has lost its recharge too, but it is not temporary.
  EXPECT_NE(later.IdAt({0, 2}), kRod);
}

TEST_F(Generators, EventsAddToATapAndHearOfItTheNewestFirst) {
  Get<SourceItemDropInjector>().SubscribeInjection(7, [](BoardItemType) { return kCoin; });
  std::vector<int> heard;
  for (const int event : {1, 2}) {
    Get<ExtraPointCallbackProvider>().SubscribeItemGeneration(
        event,
        {[&heard, event](auto&, BoardItemModel& item) { heard.push_back(item.Id() + event); }});
  }
  PutGenerator(kNest);
  Use(kNest);
  EXPECT_EQ(Count(kCoin), 1);
  // Adding the number of the event to the id tells the callbacks apart: 2 subscribed last and
  // hears first.
  EXPECT_THAT(heard, ElementsAre(kBolt + 2, kBolt + 1));

  // One cell is left for two items: the bolt takes it, and the injected coin goes to the reward
  // inventory.
  Fill(kEgg);
  Clear({0, 0});
  Use(kNest);
  EXPECT_EQ(IdAt({0, 0}), kBolt);
  EXPECT_THAT(Get<RewardInventoryModel>().Items(), ElementsAre(kCoin));
}

// She has four charges but only two free cells beside her, one of them at a corner, so two eggs
// are laid and two charges stay. The free cell at {0, 0} is too far away for her.
TEST_F(Generators, AHenStartsFullAndLaysOnlyBesideHerself) {
  Fill(kBolt);
  for (const Vec2Int cell : {Vec2Int{3, 3}, {5, 4}, {0, 0}}) Clear(cell);
  Put(kNest, kHen);
  EXPECT_EQ(Count(kEgg), 2);
  EXPECT_EQ(Charges(kNest), 2);
  Clear({4, 2});
  EXPECT_EQ(IdAt({4, 2}), kEgg);
  EXPECT_EQ(IdAt({0, 0}), 0);
  EXPECT_EQ(Energy(), 100);
}

// The pause of 25 minutes holds two full recharges, so four eggs become six; the odd five minutes
// bring none yet.
TEST_F(Generators, AHenLaysOneEggForEachTenMinutesOfAPause) {
  Put(kNest, kHen);
  ASSERT_EQ(Count(kEgg), 4);
  Get<IApplicationPauseNotifier>().ForcePause(true);
  Pass(25);
  Get<IApplicationPauseNotifier>().ForcePause(false);
  Frames(2);
  EXPECT_EQ(Count(kEgg), 6);
}

TEST_F(Generators, AHenWaitsWhileSheIsHeldAndLeavesNoMarkBehind) {
  Put(kNest, kHen);
  Pointer().Press(kNest);
  Pointer().MoveTo({0, 0});
  // The recharge falls due while she is held, and its egg has to wait for the release.
  Pass(10);
  EXPECT_EQ(Count(kEgg), 4);
  Pointer().Release();
  Wait(1);
  EXPECT_EQ(Count(kEgg), 5);

  // A hen was dragged away from this very cell, and that must not keep a new one from laying her
  // four eggs there: 5 + 4 = 9.
  Put(kNest, kHen);
  EXPECT_EQ(Count(kEgg), 9);
}

TEST_F(Generators, AHenThatIsPushedLaysOnNobody) {
  Fill(kBolt);
  Put(kNest, kHen);
  Put({0, 0}, kTorch);
  Clear({8, 6});
  // Long enough to fill her, so that she has eggs ready while the torch pushes her to another
  // cell. None of them may land on a cell that the move still needs.
  Pass(300);
  Drop({0, 0}, kNest);
  EXPECT_EQ(IdAt(kNest), kTorch);
  EXPECT_EQ(Count(kHen), 1);
  EXPECT_EQ(Count(kBolt), 60);
  EXPECT_THAT(errors, IsEmpty());
}

}  // namespace
