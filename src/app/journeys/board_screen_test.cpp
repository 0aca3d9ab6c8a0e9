/*
 * Drives the board screen through gestures, models and announcers, and compares what is drawn with
 * what the board holds. Most tests start on an empty board, put items by id, move them with the
 * board helper and let everything come to rest before they look at the cells. Others look on
 * purpose while items fly, because the model changes at once and the picture follows later. The
 * fixture gives each test a game of its own and checks at the end that it logged no errors.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "app/testing/board_screen_moves.h"
#include "app/testing/test_game.h"
#include "board/board.h"
#include "board/cells/board_item_model.h"
#include "board/changes/board_entry_indexer.h"
#include "board/flights/collectible_item_move_model.h"
#include "board/flights/screen_flights.h"
#include "board/input/item_drag_model.h"
#include "board_screen/board_view.h"
#include "board_screen/cells/board_entry_view.h"
#include "board_screen/cells/cell_effect_view.h"
#include "board_screen/flights/item_move_controller.h"
#include "board_screen/flights/item_move_view.h"
#include "catalog/board_item_info_manager.h"
#include "economy/collect_announcer.h"
#include "economy/wallets/wallets.h"
#include "hud/collectible_arrivals.h"
#include "hud/view/bottom_bar_view.h"
#include "hud/view/sprite_particle_controller_provider.h"
#include "options/game_settings_model.h"
#include "toolkit/haptics.h"
#include "values/outcome_settings.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class BoardScreen : public testing::Test {
 protected:
  // Two items of 101000 merge into 101001, and two of those into 101002. A bolt and a wrench are
  // therefore two steps apart and do not merge. The sprite of an item is named "Item-" plus its
  // id.
  static constexpr int kBolt = 101000;
  static constexpr int kWrench = 101002;
  static constexpr int kToolSet = 101007;
  static constexpr int kToolbox = 100002;
  static constexpr int kPurse = 901001;

  // Runs after a failed ASSERT too, and while the game still exists, since the members are
  // destroyed only later.
  void TearDown() override { EXPECT_THAT(game.Errors(), IsEmpty()); }

  Object& FlyingView() { return game.journey.Find("ItemMoveViewPool/ItemMoveView"); }

  // Must stay above the board helper, which is built from it: members are initialised in the order
  // of their declaration.
  TestGame game;
  BoardScreenMoves board{game};
};

TEST_F(BoardScreen, PlaysTheFirstMinutes) {
  game.Start();
  board.Open();
  game.journey.Wait(2);
  game.Shot("board-start");
  EXPECT_THAT(board.WrongCells(), IsEmpty());
  EXPECT_THAT(board.ViewAt({5, 1}).GetObject().Collect<CellEffectView>(), IsEmpty());

  board.Drag({4, 2}, {4, 3});
  game.Film("merge", 16, 2);
  board.Drag({4, 3}, {6, 3});
  game.Film("cobweb", 16, 2);
  board.Rest();
  EXPECT_EQ(board.SpriteAt({6, 3}), "Item-102002");
  EXPECT_EQ(board.SpriteAt({7, 3}), "Item-901001");

  board.Drag({5, 1}, {5, 4});
  game.Film("merge-generator", 16, 3);
  board.Rest();
  board.Tap({5, 4});
  game.Film("tap", 16, 3);
  for (int tap = 0; tap < 3; ++tap) board.Tap({5, 4});
  board.Rest();
  // One filmed tap and three in the loop match the four bolts.
  EXPECT_EQ(board.FreeCellsWith(kBolt).size(), 4);
  EXPECT_THAT(board.WrongCells(), IsEmpty());
  game.Shot("board-first-minutes");
}

// Else it would take more of the processor than it may.
TEST_F(BoardScreen, AFullBoardThatNobodyTouchesRestsBetweenItsHints) {
  board.StartOnAnEmptyBoard();
  for (int index = 0; index < 63; ++index) {
    // Each row has a category of its own, and the levels go 0, 2, 4 and start again, so equal
    // items lie three cells apart. Index 8 is row 1, column 1: 101000 + 16 % 6 gives 101004.
    board.Put({index / 7, index % 7}, (100 + index / 7) * 1000 + (index * 2) % 6);
  }
  board.Rest();
  game.journey.Wait(4);
  constexpr int kFrames = 60 * 20;
  int rests = 0;
  for (int frame = 0; frame < kFrames; ++frame) {
    game.journey.Frames();
    // A frame that rested adds 1. Of the 1200 frames more than 600 must rest.
    rests += game.journey.GetShell().HasRested();
  }
  EXPECT_GT(rests, kFrames / 2);
}

TEST_F(BoardScreen, ALiftedItemFollowsTheFingerInTheSameFrameAndLightsUpItsPartner) {
  board.StartOnAnEmptyBoard();
  board.Put({4, 1}, kBolt);
  board.Put({4, 4}, kBolt);
  board.Put({2, 4}, kWrench);

  board.Lift({4, 1});
  game.Film("lift", 8, 1);
  // The cell is empty to the eye as soon as its item hangs on the finger.
  EXPECT_EQ(board.SpriteAt({4, 1}), "");
  EXPECT_FALSE(game.journey.IsShown("selection"));
  board.MoveTo(Vec2Int{2, 4}, 1);
  EXPECT_LT(Length(FlyingView().WorldCenter() - board.PixelOf({2, 4})), 142);  // of 500
  game.journey.Frames(10);
  // The finger is over a wrench, which is no partner for a bolt.
  EXPECT_FALSE(game.journey.IsShown("MergeEffectUIView"));

  // A partner is easier to hit than its cell.
  board.MoveTo(board.PixelOf({4, 4}) + Vec2{85, 0});
  game.journey.Frames(10);
  game.Shot("board-hover");
  EXPECT_EQ(game.journey.Find("cell-4-4/MergeEffectUIView").scale.x, 1);

  // Dropped beside the board, it flies home; the same partner lights up again.
  board.MoveTo(Vec2{540, 300});
  board.Release();
  board.Rest();
  EXPECT_FALSE(game.journey.IsShown("MergeEffectUIView"));
  EXPECT_TRUE(game.journey.IsShown("cell-4-1/selection"));
  // Lifting the item a second time shows that the drop beside the board left nothing behind that
  // would keep the partner dark.
  board.Lift({4, 1});
  board.MoveTo(Vec2Int{4, 4}, 1);
  game.journey.Frames(3);
  EXPECT_TRUE(game.journey.IsShown("cell-4-4/MergeEffectUIView"));
}

// Sends raw input instead of using the board helper, so that the finger can move by single pixels.
// Too short a way must not count as a drag, but once the item is lifted that limit no longer
// applies.
TEST_F(BoardScreen, ATremblingFingerLiftsNothingAndALiftedItemFollowsTheLeastMove) {
  board.StartOnAnEmptyBoard();
  board.Put({4, 1}, kBolt);
  const Vec2 start = board.PixelOf({4, 1});
  // Offsets count from the start, not from the last position: {30, 0} followed by {6, 0} brings
  // the finger back to 6 pixels from where it was pressed.
  const auto moveBy = [&](Vec2 way) {
    game.Engine().input.Move(0, start + way);
    game.journey.Frames(6);
  };
  game.Engine().input.Press(0, start);
  game.journey.Frames(3);
  // This is a way of 10 pixels, the root of 36 + 64, and still too short to lift.
  moveBy({6, -8});
  EXPECT_EQ(board.ItemsInTheAir(), 0);

  moveBy({30, 0});
  moveBy({6, 0});
  // Only 6 pixels from the start, less than the tremble above, yet the item is there, because it
  // was lifted on the way.
  EXPECT_NEAR(FlyingView().WorldCenter().x, start.x + 6, 1);
}

TEST_F(BoardScreen, TheResultOfAMergeIsFirstSeenInItsPopAndCanBeLiftedAtAnyMoment) {
  board.StartOnAnEmptyBoard();
  board.Put({4, 1}, kBolt);
  board.PutLocked({4, 2}, kBolt);
  board.Lift({4, 1});
  board.MoveTo(Vec2Int{4, 2});
  board.Release();
  int framesOfPartner = 0;
  // Counts the frames in which the target still shows the old, locked partner while the dropped
  // item flies to it. The asserts also end the loop if the item lands and the sprite never
  // changes.
  for (; board.SpriteAt({4, 2}) == "Item-101000"; ++framesOfPartner) {
    ASSERT_TRUE(board.ViewAt({4, 2}).IsEffectShown(CellEffect::LockedItem));
    ASSERT_EQ(board.ItemsInTheAir(), 1);
    game.journey.Frames();
  }
  EXPECT_GT(framesOfPartner, 8);
  EXPECT_EQ(board.SpriteAt({4, 2}), "Item-101001");
  EXPECT_TRUE(board.ViewAt({4, 2}).IsPlaying(BoardEntryView::kMergeShowAnimation));
  board.Rest();

  // Tries the second drag 0, 3, 6 and up to 39 frames after the drop, so that it falls before,
  // during and after the pop.
  for (int wait = 0; wait < 40; wait += 3) {
    SCOPED_TRACE(wait);
    board.Put({0, 0}, kBolt);
    board.Put({0, 1}, kBolt);
    board.Drag({0, 0}, {0, 1});
    game.journey.Frames(wait);
    board.Drag({0, 1}, {8, 6});
    board.Rest();
    EXPECT_EQ(board.SpriteAt({8, 6}), "Item-101001");
    EXPECT_THAT(board.WrongCells(), IsEmpty());
    // Otherwise the next round would drop its 101001 on this one, and the two would merge into
    // 101002.
    board.Clear({8, 6});
  }
}

TEST_F(BoardScreen, ADropOnAnItemThatStillPopsDoesNotEndItsDragInTheMidstOfTheMerge) {
  board.StartOnAnEmptyBoard();
  board.Put({4, 1}, kBolt);
  board.Put({4, 2}, kBolt);
  board.Put({4, 3}, kBolt + 1);
  board.Drag({4, 1}, {4, 2});
  int endsOnAHalfChangedBoard = 0;
  // Counts the drags that end while the index and the cell disagree about the wrench, that is, in
  // the middle of a merge. The subscription has to be kept in a variable, so that it lasts through
  // the second drag.
  const Subscription ends = game.Get<ItemDragModel>().OnDragFinished.Subscribe([&](const auto&) {
    const bool isListed = !game.Get<BoardEntryIndexer>().EntriesWithId(kWrench).empty();
    endsOnAHalfChangedBoard += isListed != (board.IdAt({4, 2}) == kWrench);
  });
  // The first merge has made a 101001 in {4, 2}, which still pops; this second 101001 turns it
  // into the wrench.
  board.Drag({4, 3}, {4, 2});
  board.Rest();
  EXPECT_EQ(board.SpriteAt({4, 2}), "Item-101002");
  EXPECT_EQ(endsOnAHalfChangedBoard, 0);
}

TEST_F(BoardScreen, AMergeMadeThroughTheModelIsOnScreenAtOnce) {
  board.StartOnAnEmptyBoard();
  board.Put({4, 1}, kBolt);
  board.Put({4, 2}, kBolt);
  // No frame passes between the move and the checks, so the views have to change within the call
  // itself.
  game.Get<IBoardModel>().Move(board.At({4, 1}), board.At({4, 2}));
  EXPECT_EQ(board.SpriteAt({4, 1}), "");
  EXPECT_EQ(board.SpriteAt({4, 2}), "Item-101001");
}

TEST_F(BoardScreen, ItemsArePushedAsideRefusedAndStored) {
  board.StartOnAnEmptyBoard();
  // The last id of the category is its highest level, so this item has nothing to merge into and
  // must push, be refused or be stored.
  const int last = game.Get<BoardItemInfoManager>().GetCategoryItemsIds(kBolt).back();
  const std::string sprite = "Item-" + std::to_string(last);
  board.Put({4, 1}, last);
  board.Put({4, 3}, kWrench);
  board.Put({4, 5}, last);

  board.Drag({4, 1}, {4, 3});
  // Both the dropped item and the one pushed aside are flying.
  EXPECT_EQ(board.ItemsInTheAir(), 2);
  board.Rest();
  EXPECT_EQ(board.SpriteAt({4, 3}), sprite);
  EXPECT_TRUE(board.ViewAt({4, 3}).IsEffectShown(CellEffect::MaxLevelIndicator));

  board.Drag({4, 3}, {4, 5});
  game.Film("refusal", 16, 1);
  board.Rest();
  EXPECT_EQ(board.SpriteAt({4, 3}), sprite);

  board.Lift({4, 3});
  // The storage slot is in the bottom bar, not on the board, but lights up like a partner.
  board.MoveTo(game.Get<BottomBarView>().StorageSlot().WorldCenter());
  game.journey.Frames(10);
  game.Shot("board-over-storage");
  EXPECT_TRUE(game.journey.IsShown("MergeEffectUIView"));
  board.Release();
  board.Rest();
  // An id of 0 is an empty cell: the item has left the board.
  EXPECT_EQ(board.IdAt({4, 3}), 0);
  EXPECT_EQ(board.ItemsInTheAir(), 0);
  EXPECT_THAT(board.WrongCells(), IsEmpty());
}

TEST_F(BoardScreen, OnAFullBoardTwoItemsChangePlaces) {
  board.StartOnAnEmptyBoard();
  // With all 9 times 7 cells taken there is no free cell to push an item to, so the two have to
  // swap.
  for (int index = 0; index < 63; ++index) board.Put({index / 7, index % 7}, kToolSet);
  board.Put({4, 1}, kBolt);
  board.Put({4, 5}, kWrench);
  board.Rest();
  board.Drag({4, 1}, {4, 5});
  EXPECT_EQ(board.ItemsInTheAir(), 2);
  // Joined together, the two names are empty only if both cells show nothing.
  EXPECT_EQ(board.SpriteAt({4, 1}) + board.SpriteAt({4, 5}), "");
  game.Film("swap", 8, 2);
  board.Rest();
  EXPECT_EQ(board.SpriteAt({4, 1}), "Item-101002");
  EXPECT_EQ(board.SpriteAt({4, 5}), "Item-101000");

  // The one that makes way is itself displaced while it flies.
  board.Drag({4, 5}, {4, 1});
  // The wrench already belongs to {4, 5}, though it is still flying there from {4, 1}. The tool
  // set dropped on that cell sends it on to {4, 4}.
  board.Drag({4, 4}, {4, 5});
  board.Rest();
  EXPECT_EQ(board.SpriteAt({4, 4}), "Item-101002");
  EXPECT_THAT(board.WrongCells(), IsEmpty());
}

TEST_F(BoardScreen, FiveQuickTapsPutFiveItemsInTheAirAndOneIsCaught) {
  board.StartOnAnEmptyBoard();
  board.Put({4, 3}, kToolbox);
  board.Rest();
  board.Tap({4, 3});  // selects it
  EXPECT_TRUE(board.ViewAt({4, 3}).IsPlaying(BoardEntryView::kBounceAnimation));
  // The tap before only selected the toolbox, so these five are the ones that bring out items.
  for (int tap = 0; tap < 5; ++tap) board.Tap({4, 3});
  EXPECT_EQ(board.ItemsInTheAir(), 5);
  EXPECT_TRUE(board.ViewAt({4, 3}).IsPlaying(BoardEntryView::kSourceDropAnimation));
  game.Shot("board-five-taps");

  // The model already has the bolt in this cell while the cell still shows nothing. Dragging from
  // here catches the bolt in flight.
  const Vec2Int awaited = board.FreeCellsWith(kBolt).back();
  EXPECT_EQ(board.SpriteAt(awaited), "");
  board.Drag(awaited, {8, 0});
  board.Rest();
  EXPECT_EQ(board.SpriteAt({8, 0}), "Item-101000");
  EXPECT_EQ(board.ItemsInTheAir(), 0);
  EXPECT_THAT(board.WrongCells(), IsEmpty());
}

TEST_F(BoardScreen, ClosingItDuringAMergeLeavesNoCellWaiting) {
  board.StartOnAnEmptyBoard();
  // Closes the screen 0, 4, 8 and up to 28 frames into the merge. Each round puts new bolts, which
  // also replaces the result of the round before.
  for (int wait = 0; wait < 30; wait += 4) {
    board.Put({4, 1}, kBolt);
    board.Put({4, 2}, kBolt);
    board.Drag({4, 1}, {4, 2});
    game.journey.Frames(wait);
    game.Get<BoardView>().Close();
    // Checked before any further frame, so closing itself has to end the flights.
    EXPECT_EQ(board.ItemsInTheAir(), 0);
    board.Open();
    EXPECT_THAT(board.WrongCells(), IsEmpty()) << wait;
  }
}

TEST_F(BoardScreen, TheGameMayEndOrReloadWithEverythingInTheAir) {
  board.StartOnAnEmptyBoard();
  board.Put({4, 3}, kToolbox);
  // The first round closes and starts the game, the second reloads the session within it. The
  // toolbox is put only once and has to survive the first round.
  for (const bool reloads : {false, true}) {
    board.Put({0, 0}, kPurse);
    board.Put({8, 0}, kWrench);
    board.Put({8, 1}, kWrench);
    board.Rest();
    board.Use({0, 0});
    board.Use({4, 3});
    board.Drag({8, 0}, {8, 1});
    board.Lift({4, 3});
    ASSERT_GE(board.ItemsInTheAir(), 3);
    // Taken while things still fly: the model has already settled, so the same ids must come back
    // afterwards.
    const std::vector<int> ids = board.Ids();

    if (reloads) {
      game.Session().Reload();
      ASSERT_TRUE(game.WaitForReload());
      // The finger went down with the lift before the reload and is let go only here.
      board.Release();
    } else {
      game.Close();
      game.Start();
    }
    board.Open();
    EXPECT_EQ(board.Ids(), ids);
    EXPECT_THAT(board.WrongCells(), IsEmpty());
  }
}

TEST_F(BoardScreen, CollectedCoinsAreToldOnceWithEffectsAndWithout) {
  board.StartOnAnEmptyBoard();
  // Keeps the order of the events, not just their number. It is declared before the subscriptions
  // that write to it, and so outlives them.
  std::vector<std::string> told;
  Subscriptions heard;
  const auto& arrivals = game.Get<CollectibleArrivals>();
  heard += arrivals.OnDynamicUpdateSet.Subscribe([&](int category, int, float start, float end) {
    // A purse of 901001 belongs to category 901, and the counter has to roll upwards.
    told.push_back(category == 901 && start < end ? "rolls" : "wrong");
  });
  heard += arrivals.OnMovementFinished.Subscribe([&](int) { told.push_back("gone"); });
  heard += game.Get<CollectibleItemMoveModel>().OnMovementStopped.Subscribe(
      [&] { told.push_back("stopped"); });

  board.Put({4, 3}, kPurse);
  board.Use({4, 3});
  // The label waits for the coins to arrive and does not change with the use of the purse.
  EXPECT_EQ(game.journey.Label("coins/text"), "0");
  game.Film("collect", 8, 8);
  game.journey.Wait(2);
  EXPECT_THAT(told, ElementsAre("rolls", "gone", "stopped"));
  const int coins = game.Get<IWalletsProvider>().GetActiveSoftCurrencyWallet().Current();
  EXPECT_EQ(game.journey.Label("coins/text"), std::to_string(coins));

  told.clear();
  game.Get<IGameSettingsModel>().ToggleBoardEffectsEnabled(false);
  board.Put({4, 3}, kPurse);
  board.Use({4, 3});
  game.journey.Frames(12);
  EXPECT_GT(FlyingView().scale.x, 1.3f);
  game.journey.Wait(2);
  // Without effects no counter rolls, and the movement stops before the item is gone; with effects
  // it is the other way round.
  EXPECT_THAT(told, ElementsAre("stopped", "gone"));
  EXPECT_EQ(board.ItemsInTheAir(), 0);
}

TEST_F(BoardScreen, EveryCoinThatArrivesIsFelt) {
  board.StartOnAnEmptyBoard();
  // This has to refer to the live list, since the difference below would stay 0 on a copy. The
  // cast throws if the game runs with another haptics device.
  const auto& felt = dynamic_cast<SilentHapticsDevice&>(game.Get<IHapticsDevice>()).Recent();
  const size_t before = felt.size();
  game.Get<CollectAnnouncer>().Collect({}, kPurse, true, {});
  game.journey.Wait(2);
  EXPECT_EQ(felt.size() - before, 6);  // three for each level
}

// The board is never opened here, so collected items have the button as their target.
TEST_F(BoardScreen, OnTheMapItemsFlyToTheBoardsButtonAndSetbacksLeaveTheirCounter) {
  game.Start();
  game.journey.Wait(2);
  auto& announcer = game.Get<CollectAnnouncer>();
  const Object& button = game.Get<BottomBarView>().BoardButton().GetObject();
  int arrivals = 0;
  const Subscription stops =
      game.Get<CollectibleItemMoveModel>().OnMovementStopped.Subscribe([&] { ++arrivals; });

  announcer.Collect({}, kWrench, false, {});
  game.journey.Wait(0.3);
  // The second item sets out 0.3 later, before the first has finished. The button has to stay
  // hidden for both and come back once.
  announcer.Collect({}, kToolbox, false, {});
  game.journey.Wait(0.3);
  EXPECT_EQ(button.opacity, 0);
  EXPECT_LT(Length(FlyingView().WorldCenter() - button.WorldCenter()), 1);
  game.Film("to-board-button", 8, 8);
  game.journey.Wait(1.5);
  EXPECT_EQ(button.opacity, 1);
  EXPECT_EQ(arrivals, 2);

  const Rect choice = {440, 900, 200, 200};
  announcer.SetbackCollect(choice, {CurrencyRewardSettings{CurrencyType::Soft, 5}});
  game.Film("setback", 8, 7);
  game.journey.Wait(1.5);
  announcer.SetbackCollect(choice, {.itemSetback = ItemRewardSettings{.id = kWrench}});
  game.journey.Wait(0.6);
  // A setback item shows over the choice it comes from, not over the button.
  EXPECT_LT(Length(FlyingView().WorldCenter() - choice.Center()), 1);
  EXPECT_EQ(arrivals, 4);
}

TEST_F(BoardScreen, AFlightEndsOnceAlsoWithoutATargetOrWhenThatGoes) {
  board.StartOnAnEmptyBoard();
  PaymentMoveModel payments(game.Get<ICoroutineRunner>(), game.Get<ITimeProvider>());
  // Null for the first payment and set for the second; the handler reads it anew each time.
  Ref<Object> target;
  int ends = 0;
  const Subscription screen = payments.OnInstanceModelCreated.Subscribe([&](auto& payment) {
    game.Get<ItemMoveController>().Fly(
        payment.instance, {.sprite = "coin", .target = target, .onGone = [&] { ++ends; }});
  });

  payments.MovePayment(1, CurrencyType::Soft, 1);
  // Even with no target the end must not come inside the call that starts the flight, but in the
  // next frame.
  EXPECT_EQ(ends, 0);
  EXPECT_EQ(board.ItemsInTheAir(), 0);
  game.journey.Frames();
  EXPECT_EQ(ends, 1);

  target = game.Get<BoardView>().GetObject().AddChild("target");
  payments.MovePayment(1, CurrencyType::Soft, 1);
  game.journey.Frames(5);
  // Removes the target in mid-flight. The end still has to be told, and only once, which makes two
  // with the first payment.
  target->Destroy();
  game.journey.Wait(1);
  EXPECT_EQ(ends, 2);
  EXPECT_FALSE(payments.HasActiveMovements());
}

TEST_F(BoardScreen, ABurstFliesForAsLongAsItIsTold) {
  board.StartOnAnEmptyBoard();
  bool isOver = false;
  game.Get<SpriteParticleControllerProvider>().Play({.sprite = "coin",
                                                     .target = game.Get<BoardView>().GetObject(),
                                                     .count = 1,
                                                     .lifetime = 3,
                                                     .onLastArrived = [&] { isOver = true; }});
  // The two waits look at 2.5 and 3.5, on either side of the lifetime of 3.
  game.journey.Wait(2.5);
  EXPECT_FALSE(isOver);
  game.journey.Wait(1);
  EXPECT_TRUE(isOver);
}

}  // namespace
