/*
 * Plays bags, scissors and mirrors through a whole test game: items are put on cells and dropped
 * on each other, and the tests look at the board, the parts and the toasts that were raised. Most
 * drops go from kHand to kTarget. Tests that run several cases start a fresh game for each, so
 * that toasts and leftovers do not mix.
 */
#include <gmock/gmock.h>

#include "board/input/confirmations.h"
#include "items/bubbles/bubble_item_model.h"
#include "items/generators/manual_source_item_model.h"
#include "items/testing/test_items.h"
#include "items/tools/backpack_item_model.h"
#include "items/tools/scissor_item_manager_model.h"
#include "items/tools/scissor_item_model.h"

namespace {

using Refusal = ToastNotificationType;
using testing::ElementsAre;

constexpr Vec2Int kHand = {0, 0};
constexpr Vec2Int kTarget = {4, 3};

class Tools : public testing::Test, public TestItems, public Items {
 protected:
  Tools() { Start(); }
  // Goes through the pointer and then waits, unlike Drop, so that the input handling is covered
  // too.
  void DragOnTarget(int itemId) {
    Put(kHand, itemId);
    Pointer().Drag(kHand, kTarget);
    Wait(0.3);
  }
};

TEST_F(Tools, ABagHoldsCopiesOfOneThingUpToItsLimit) {
  Put(kTarget, kPaperBags);
  // The bag has 3 slots: the first bolt goes in, the firefly does not match, two more bolts fill
  // it and the last finds no room.
  for (const int id : {kBolt, kFirefly, kBolt, kBolt, kBolt}) DragOnTarget(id);
  EXPECT_THAT(refusals, ElementsAre(Refusal::BackpackIncompatibleItem, Refusal::BackpackIsFull));
  EXPECT_EQ(PartAt<BackpackItemModel>(kTarget).OccupiedEntries(), 3);

  Put({8, 0}, kPaperBags);
  // A filled bag cannot merge, and no bag goes into another. The full one ends up on {8, 0}, where
  // 3 items are counted below.
  Drop(kTarget, {8, 0});
  EXPECT_EQ(Count(kPaperBags), 2);  // neither merged nor swallowed

  // With no empty cell the bag must keep its items and say why.
  Fill(kEgg);
  Use({8, 0});
  EXPECT_EQ(refusals.back(), Refusal::FullBoard);
  EXPECT_EQ(PartAt<BackpackItemModel>({8, 0}).OccupiedEntries(), 3);
}

// The bag gives back last in, first out, so the toolbox with 7 charges comes out before the one
// with 5.
TEST_F(Tools, AGeneratorLeavesItsBagWithTheMinutesThatItHad) {
  Put(kTarget, kPaperBags);
  for (const int charges : {5, 7}) {
    auto& toolbox = *Put(kHand, kToolbox).Part<ManualSourceItemModel>();
    toolbox.OverrideCharges(charges);
    toolbox.ResetRechargeTimer();
    Pass(7);
    Drop(kHand, kTarget);
  }
  // This hour and the day away pass while both toolboxes are in the bag, and must not run down
  // their timers.
  Pass(60);
  TestItems later(Close(TimeSpan::FromDays(1)));
  later.Start();
  later.Use(kTarget);
  later.Use(kTarget);
  EXPECT_EQ(later.Charges({3, 3}), 7);
  EXPECT_EQ(later.Charges({3, 4}), 5);
  EXPECT_NEAR(later.PartAt<ManualSourceItemModel>({3, 3}).RechargeTimer(), 180, 1);
}

// Each cut lowers the id on kTarget by one, so the third leaves two of kHammer - 3, which are the
// bolts. The crab is gone with its last charge.
TEST_F(Tools, ACrabCutsThreeTimes) {
  Put(kTarget, kHammer);
  Put(kHand, kCrab);
  Drop(kHand, kTarget);
  EXPECT_EQ(IdAt(kTarget), kWrench);
  EXPECT_EQ(IdAt({3, 3}), kWrench);
  EXPECT_EQ(PartAt<ScissorItemModel>(kHand).Charges(), 2);
  Drop(kHand, kTarget);
  Drop(kHand, kTarget);
  EXPECT_EQ(Count(kBolt), 2);
  EXPECT_EQ(Count(kCrab), 0);
}

TEST_F(Tools, OnAFullBoardOnlyTheLastCutWorks) {
  std::vector<ScissorUsageResult> results;
  const Subscription watch = Get<IScissorItemManagerModel>().OnCutFinished.Subscribe(
      [&](const EntryWay&, ScissorUsageResult result) { results.push_back(result); });
  // The crab has 3 charges and would keep its cell, so the second piece has nowhere to go.
  Fill(kHammer);
  DragOnTarget(kCrab);
  EXPECT_THAT(refusals, ElementsAre(Refusal::FullBoardForce));

  Put(kTarget, kHammer);
  // These have a single charge: their own cell is freed and takes the second piece, hence
  // Replaced. The refused crab added no result.
  DragOnTarget(kScissors);
  EXPECT_EQ(IdAt(kHand), kWrench);
  EXPECT_EQ(IdAt(kTarget), kWrench);
  EXPECT_THAT(results, ElementsAre(ScissorUsageResult::Replaced));
}

// Five drops but four toasts: the last puts scissors on scissors, which is refused as a cut
// without a word and then merges into a crab.
TEST_F(Tools, ScissorsSpareWhatTheyMustAndMergeWithoutComplaint) {
  for (const int id : {kBolt, kTea + 2, 900003, kSuitcase, kScissors}) {
    Put(kTarget, id);
    DragOnTarget(kScissors);
  }
  EXPECT_THAT(refusals, ElementsAre(Refusal::CantCutItemLevelOne, Refusal::CantCutItemForbidden,
                                    Refusal::CantCutItemForbidden, Refusal::CantCutItemForbidden));
  EXPECT_EQ(IdAt(kTarget), kCrab);
}

TEST_F(Tools, AMirrorRaisesWhatItMayOnceHeHasSaidYes) {
  const struct {
    int mirror, target;
    std::optional<Refusal> refusal;
  } cases[] = {{kMirror, kHammer, {}},
               {kMirror, kBucket, {}},
               {kPeacock, kToolbox, {}},
               {kMirror, kToolbox, Refusal::MirrorItemForbidden},
               {kPeacock, kHammer, Refusal::MirrorItemForbidden},
               {kMirror, kGem, Refusal::MirrorItemForbidden},
               {kMirror, kToolSet, Refusal::MergeMaxLevel}};
  for (const auto& each : cases) {
    TestItems game;
    game.Start();
    game.Put(kHand, each.mirror);
    game.Put(kTarget, each.target);
    game.Drop(kHand, kTarget);
    // Until he says yes the target must still be there unchanged.
    EXPECT_EQ(game.Count(each.target), 1);
    // Also called after a refusal, where no question is open and it must do nothing.
    game.Get<MirrorConfirmationModel>().ConfirmMirrorPopup();
    EXPECT_EQ(game.Count(each.target + 1), each.refusal ? 0 : 1) << each.target;
    EXPECT_EQ(game.Count(each.mirror), each.refusal ? 1 : 0) << each.target;
    EXPECT_EQ(game.refusals.empty() ? std::nullopt : std::optional(game.refusals[0]), each.refusal);
  }
}

TEST_F(Tools, ABagThatHoldsSomethingIsNeitherCutNorRaised) {
  // One id above the paper bags, so there is a lower item to cut it into and the refusal comes
  // from its contents.
  constexpr int kBackpack = kPaperBags + 1;
  for (const auto& [tool, refusal] :
       {std::pair(kCrab, Refusal::CantCutItemForbidden), {kMirror, Refusal::MirrorItemForbidden}}) {
    TestItems game;
    game.Start();
    game.Put(kTarget, kBackpack);
    game.Put(kHand, kBolt);
    game.Drop(kHand, kTarget);
    game.Put(kHand, tool);
    game.Drop(kHand, kTarget);
    game.Get<MirrorConfirmationModel>().ConfirmMirrorPopup();
    EXPECT_EQ(game.Count(kBackpack), 1);
    EXPECT_EQ(game.Count(tool), 1);
    // Exactly one toast: the bag must not add its own complaint about a tool that does not match.
    EXPECT_THAT(game.refusals, ElementsAre(refusal));
  }
}

// A hammer can be cut and raised when it is free, as the tests above show, so here the bubble
// alone is the reason.
TEST_F(Tools, NoToolOpensABubbleThatIsForSale) {
  for (const auto& [tool, refusal] :
       {std::pair(kCrab, Refusal::CantCutItemForbidden), {kMirror, Refusal::MirrorItemForbidden}}) {
    TestItems game;
    game.Start();
    game.PutBubble(kTarget, kHammer);
    game.Put(kHand, tool);
    game.Drop(kHand, kTarget);
    game.Get<MirrorConfirmationModel>().ConfirmMirrorPopup();
    EXPECT_EQ(PartsOn<BubbleItemModel>(game.Get<BoardGrid>()).size(), 1u);
    EXPECT_EQ(game.Count(tool), 1);
    EXPECT_THAT(game.refusals, ElementsAre(refusal));
  }
}

TEST_F(Tools, AMirrorThatIsKeptChangesNothing) {
  Put(kTarget, kHammer);
  DragOnTarget(kMirror);
  Get<MirrorConfirmationModel>().CancelMirrorPopup();
  // The cancelled use must be forgotten, so a late yes changes nothing.
  Get<MirrorConfirmationModel>().ConfirmMirrorPopup();
  EXPECT_EQ(IdAt(kHand), kMirror);
  EXPECT_EQ(IdAt(kTarget), kHammer);
}

}  // namespace
