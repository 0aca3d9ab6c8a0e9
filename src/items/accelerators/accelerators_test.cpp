/*
 * Tests music on a running test board: which generators it speeds up, how it ends, what it credits
 * for time away and what may not be done to it while it plays. The shared fixture starts a game
 * with one generator, and later sessions are built from the save that Close returns.
 */
#include <gmock/gmock.h>

#include "items/accelerators/source_accelerator_item_manager_model.h"
#include "items/accelerators/source_accelerator_item_model.h"
#include "items/generators/manual_source_item_model.h"
#include "items/testing/test_items.h"

namespace {

class Music : public testing::Test, public TestItems, public Items {
 protected:
  // The toolbox starts without charges and with a fresh timer, so the charges that a test counts
  // have been recharged since.
  Music() {
    Start();
    Put({4, 3}, kToolbox);
    Toolbox({4, 3}).EmptyCharges();
    Toolbox({4, 3}).ResetRechargeTimer();
  }
  ManualSourceItemModel& Toolbox(Vec2Int cell) { return PartAt<ManualSourceItemModel>(cell); }
  void Play(Vec2Int cell, int id) { Put(cell, id).Part<SourceAcceleratorItemModel>()->Activate(); }
};

TEST_F(Music, AddsUpAroundAGeneratorAndStaysBehindWhenItMoves) {
  Put({3, 3}, kDrum);   // silent
  Play({4, 5}, kDrum);  // too far
  EXPECT_EQ(Toolbox({4, 3}).RechargeAcceleration(), 1);
  // Both cells touch 4,3 only at a corner, which is near enough. The drum at 4,5 is two columns
  // away and adds nothing.
  Play({3, 2}, kFlute);
  Play({5, 4}, kDrum);
  Pass(2);
  EXPECT_EQ(Charges({4, 3}), 25);

  Drop({4, 3}, {8, 0});
  EXPECT_FALSE(Toolbox({8, 0}).IsAccelerated());
}

TEST_F(Music, IsGoneWhenItEndsOrFallsSilentWhereItMayBePlayedAgain) {
  Play({4, 4}, kFlute);
  Pass(10);
  EXPECT_EQ(IdAt({4, 4}), 0);
  EXPECT_EQ(Toolbox({4, 3}).RechargeAcceleration(), 1);

  // Without destroyAfterUse the flute stays in its cell and only falls silent.
  Change<SourceAcceleratorSettings>([](auto& music) { music.general.destroyAfterUse = false; });
  Play({4, 4}, kFlute);
  // Starts as true, so the test passes only if the event is raised once more after the flute has
  // become inactive.
  bool isShownPlaying = true;
  const auto panel = Get<ISourceAcceleratorItemManagerModel>().OnEffectTimerValueChanged.Subscribe(
      [&](const EntryRef& cell) { isShownPlaying = IsActiveAccelerator(*cell->Item()); });
  Pass(10);
  EXPECT_FALSE(PartAt<SourceAcceleratorItemModel>({4, 4}).IsActive());
  EXPECT_FALSE(isShownPlaying);
  EXPECT_EQ(Toolbox({4, 3}).RechargeAcceleration(), 1);
}

TEST_F(Music, ThatTheSettingsNoLongerKnowIsNotUsedUp) {
  Put({4, 4}, kFlute);
  TestItems later(Close());
  later.Change<SourceAcceleratorSettings>([](auto& music) { music.boosters.clear(); });
  later.Start();
  // Without boosters the flute gets the mute one, whose duration is 0. CanPlay then refuses and
  // the flute is not spent.
  later.PartAt<SourceAcceleratorItemModel>({4, 4}).Activate();
  EXPECT_EQ(later.IdAt({4, 4}), kFlute);
}

TEST_F(Music, ThatPlayedWhileHeWasAwayIsCreditedOnceAndOnTop) {
  Play({4, 4}, kFlute);
  TestItems later(Close(TimeSpan::FromMinutes(15)));  // 15, and twice the flute's 10
  later.Start();
  EXPECT_EQ(later.Charges({4, 3}), 75);
  EXPECT_EQ(later.IdAt({4, 4}), 0);

  // No time passes before this start and the flute is gone, so the charges must stay at 75.
  TestItems again(later.Close());
  again.Start();
  EXPECT_EQ(again.Charges({4, 3}), 75);
}

TEST_F(Music, IsNeitherMergedNorPutAwayWhileItPlays) {
  Play({0, 0}, kFlute);
  Put({0, 2}, kPaperBags);
  Put({8, 0}, kFlute);
  Pointer().Drag({0, 0}, {0, 2});
  Pointer().Drag({0, 0}, ScriptedPointer::kStorageButton);
  Drop({0, 0}, {8, 0});
  // Two flutes left on the board show that none was merged, packed or stored.
  EXPECT_EQ(Count(kFlute), 2);
  EXPECT_THAT(refusals, testing::ElementsAre(ToastNotificationType::AcceleratorActive,
                                             ToastNotificationType::AcceleratorActive));
}

}  // namespace
