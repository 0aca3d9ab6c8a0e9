/*
 * Plays gestures on a whole test board with a scripted pointer, and checks what is selected,
 * asked, refused, felt and flown. The fixture gathers toasts in toasts and the names of the rules
 * that were asked in asked, and the tests compare both with what they expect. Some tests add a
 * fake screen, because flights and merges take another course when somebody listens to them.
 */
#include <gmock/gmock.h>

#include "board/flights/board_item_move_instances_manager.h"
#include "board/input/confirmations.h"
#include "board/input/item_selection_model.h"
#include "board/item_rules.h"
#include "board/testing/board_item_ids.h"
#include "board/testing/fake_board_screen.h"
#include "ui/toast_notification_type.h"

using namespace BoardItemIds;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {
struct BoardFinger : testing::Test {
  BoardFinger() {
    board.Start();
    toasts_ = board.Get<BoardInputManagerModel>().OnInvalidInputTriggered.Subscribe(
        [this](ToastNotificationType toast) { toasts.push_back(toast); });
  }
  ~BoardFinger() override {
    // A second is enough for the flights to land. Every test thus also checks that no drag, flight
    // or error is left behind.
    board.Wait(1);
    EXPECT_FALSE(drags.IsDraggingItem());
    EXPECT_FALSE(board.Get<BoardItemMoveInstancesManager>().HasAnyBoardMoveInstance());
    EXPECT_THAT(board.errors, IsEmpty());
  }

  ScriptedPointer& Finger() { return board.Pointer(); }
  // Adds a rule that writes its name and a space into asked, so the string shows who was asked and
  // in which order. With takesIt the rule claims the tap.
  void Answer(TapAnswer who, std::string name, bool takesIt = false) {
    board.Get<ItemRules>().Add(who, [=, this](BoardEntryModel&) {
      asked += name + " ";
      return takesIt;
    });
  }
  void PutInBubble(Vec2Int cell, int id) {
    board.At(cell).SetItem(
        board.Get<BoardItemGenerator>().GenerateItem(FromJson<PersistentBoardItemData>(
            fmt::format(R"({{"id":{},"bubbleItemData":{{}}}})", id))));
    // The item was set on the cell directly, so the change is announced here by hand.
    board.Get<BoardActions>().EntryChanged(board.At(cell));
  }

  TestBoard board;
  // These references are fetched from board, which therefore has to be declared before them.
  ItemDragModel& drags = board.Get<ItemDragModel>();
  ItemSelectionModel& selection = board.Get<ItemSelectionModel>();
  std::vector<ToastNotificationType> toasts;
  std::string asked;

 private:
  // Declared last and so destroyed first: the subscription ends before the list it writes to.
  Subscription toasts_;
};
}  // namespace

TEST_F(BoardFinger, DragsAsEverInAGameThatHasBeenOnForMonths) {
  // 100 days are 8,640,000 seconds. A 32-bit float has steps of a whole second there and could not
  // tell two frames apart, so the times of the input have to be kept as double.
  board.purse.frames.Advance(TimeSpan::FromDays(100).TotalSeconds());
  board.Put({1, 1}, kBolt);
  Finger().Drag({1, 1}, {2, 2});
  EXPECT_FALSE(board.At({1, 1}).HasItem());
}

TEST_F(BoardFinger, TheFirstTapSelectsAndTheSecondAsksTheKindsInTurn) {
  Answer(TapAnswer::Collectible, "collectible");
  Answer(TapAnswer::Backpack, "bag");
  Answer(TapAnswer::Order, "order");
  Answer(TapAnswer::Source, "source");
  Answer(TapAnswer::Obstacle, "obstacle");
  Answer(TapAnswer::Chest, "chest", true);
  Answer(TapAnswer::SurpriseBox, "box");
  board.Put({1, 1}, kBolt);
  const auto tap = [this] {
    Finger().Tap({1, 1});
    return std::exchange(asked, {});
  };

  EXPECT_EQ(tap(), "obstacle ");
  EXPECT_EQ(selection.SelectedEntry(), &board.At({1, 1}));
  // The chest says yes and the others are asked all the same; only a surprise box or an order ends
  // the round.
  EXPECT_EQ(tap(), "box chest obstacle source order bag collectible ");
  Answer(TapAnswer::Order, "order", true);
  EXPECT_EQ(tap(), "box chest obstacle source order ");
  Answer(TapAnswer::Source, "source", true);
  // The yes of the source skips the order, but not the bag and the collectible.
  EXPECT_EQ(tap(), "box chest obstacle source bag collectible ");
  Answer(TapAnswer::SurpriseBox, "box", true);
  EXPECT_EQ(tap(), "box ");

  Finger().Press({1, 1});
  board.Wait(0.5);
  Finger().Release();
  EXPECT_EQ(asked, "") << "held too long for a tap";
}

TEST_F(BoardFinger, ASecondTapDoesNothingInABubbleOrBehindACobweb) {
  Answer(TapAnswer::Chest, "chest");
  PutInBubble({0, 0}, kHandbag);
  board.Put({0, 1}, kHandbag, kCobweb);
  board.Put({0, 2}, kHandbag);
  for (const int column : {0, 1, 2}) {
    Finger().Tap({0, column});
    Finger().Tap({0, column});
    Finger().Release();  // without a press that the board has seen: a click
    EXPECT_EQ(selection.SelectedEntry(), &board.At({0, column}));
    // In column 2 the first tap only selects; the second tap and the bare release ask the chest
    // once each. The bubble and the cobweb come first, and asked must still be empty after them.
    EXPECT_EQ(asked, column == 2 ? "chest chest " : "");
  }
}

TEST_F(BoardFinger, RefusedDropsChangeNothingAndTheItemFliesHome) {
  FakeBoardScreen screen(board);
  board.Put({0, 0}, kToolSet);
  board.Put({1, 0}, kBolt, kCobweb);
  board.Put({2, 0}, kToolSet, kHidden);
  board.Put({3, 0}, kBolt, {.lockedRegion = 3});
  board.Put({4, 0}, kBolt);
  board.At({4, 0}).SetDraggable(false);
  board.Put({5, 0}, kToolSet);
  const std::vector<int> before = board.Ids();

  // In turn: another item behind a cobweb, a hidden one, one in a locked region, one that cannot
  // be dragged, a twin at the top level, and a place beside the board. Only the twin in row 5
  // gives a toast, hence the single one below.
  for (const int row : {1, 2, 3, 4, 5, -1}) {
    Finger().Drag({0, 0}, {row, 0});
    EXPECT_TRUE(board.Get<BoardItemMoveInstancesManager>().IsAnyItemGoingToEntry(board.At({0, 0})));
    board.Wait(0.15);
    EXPECT_EQ(screen.drags.back()->MovePosition(), board.At({0, 0}).WorldPosition());
  }
  // These four cannot be carried off either. Row 5 is left out, since its item could be moved to
  // the empty cell.
  for (const int row : {1, 2, 3, 4}) Finger().Drag({row, 0}, {8, 6});
  EXPECT_EQ(board.Ids(), before);
  EXPECT_THAT(toasts, ElementsAre(ToastNotificationType::MergeMaxLevel));
}

TEST_F(BoardFinger, HearsThatTwinsWhoseNextLevelIsWithdrawnAreAsGoodAsItGets) {
  ItemCatalog fewer = *board.purse.catalog.settings.Value();
  // Without the screwdriver the bolt has no next item, so two bolts are refused like twins of the
  // top level.
  fewer.Remove(kScrewdriver);
  board.purse.catalog.settings.Set(fewer);
  board.Put({0, 0}, kBolt);
  board.Put({1, 0}, kBolt);
  Finger().Drag({0, 0}, {1, 0});
  EXPECT_THAT(toasts, ElementsAre(ToastNotificationType::MergeMaxLevel));
}

TEST_F(BoardFinger, ASecondFingerEndsTheDragAndTheItemStaysInsideTheBoard) {
  drags.SetBoardRect([] { return Rect{0, 0, 994, 1278}; });
  board.Put({0, 0}, kBolt);
  Finger().Press({0, 0});
  Finger().MoveTo({20, -5});
  // Gives the item time to catch up with the pointer, which is far outside; it has to stop in the
  // corner of the rectangle.
  board.Frames(20);
  EXPECT_LT(Length(FlightToScreen(drags.Instance()->MovePosition()) - Vec2{0, 1278}), 0.01f);

  Finger().MoveTo({3, 3});
  // One touch too many ends the drag over no cell. The release below raises another end, which
  // must not move the bolt.
  Finger().SetTouchCount(2);
  EXPECT_FALSE(drags.IsDraggingItem());
  Finger().Release();
  EXPECT_EQ(board.IdAt({0, 0}), kBolt);
}

TEST_F(BoardFinger, AMergedCellIsAwaitedUntilItsScreenOrAClosedBoardEndsTheDrag) {
  FakeBoardScreen screen(board);
  const auto& registry = board.Get<BoardItemMoveInstancesManager>();
  for (const int column : {0, 1, 2, 3}) board.Put({0, column}, kBolt);

  Finger().Drag({0, 0}, {0, 1});
  board.Wait(0.4);
  EXPECT_TRUE(registry.IsAnyItemMergingWithEntry(board.At({0, 1})));
  board.Wait(0.3);
  EXPECT_FALSE(registry.HasAnyBoardMoveInstance());

  // The second merge is cut short: after 0.2 seconds its flight is still under way, and closing
  // the board has to end it at once.
  Finger().Drag({0, 2}, {0, 3});
  board.Wait(0.2);
  board.Get<IBoardModel>().Close();
  EXPECT_FALSE(registry.HasAnyBoardMoveInstance());
}

TEST_F(BoardFinger, TheHandFeelsASelectionALiftAndAMergeOnceEach) {
  const std::vector<std::string>& felt = board.hapticsDevice.Recent();
  board.Put({0, 0}, kBolt);
  board.Put({0, 1}, kBolt);
  Finger().Tap({0, 0});
  EXPECT_EQ(felt.size(), 1u);
  Finger().Press({0, 0});
  EXPECT_EQ(felt.size(), 1u) << "it has not moved yet";
  Finger().MoveTo({1, 1});
  // However far the bolt is carried, the lift counts once: one for the selection and one for the
  // lift make two.
  Finger().MoveTo({0, 1});
  EXPECT_EQ(felt.size(), 2u);
  Finger().Release();
  EXPECT_EQ(felt.size(), 3u);
}

TEST_F(BoardFinger, AStoredItemFliesIntoTheButton) {
  FakeBoardScreen screen(board);
  drags.SetStorageInventoryTransform([] { return Vec2{1, -9}; });
  board.Put({0, 0}, kBolt);
  Finger().Press({0, 0});
  Finger().MoveTo(ScriptedPointer::kStorageButton);
  board.Clear({0, 0});
  // Has to come before the release: when the drag ends, the instance looks whether it has a
  // storage button to fly to, and would otherwise head for a cell.
  drags.HandleInventoryAdd();
  Finger().Release();
  board.Wait(0.3);
  EXPECT_LT(Length(screen.drags.back()->MovePosition() - Vec2{1, -9}), 0.001f);
  EXPECT_TRUE(screen.drags.back()->IsDisposed());
}

TEST_F(BoardFinger, AYesForAnItemThatHasGoneIsACancel) {
  auto& mirror = board.Get<MirrorConfirmationModel>();
  auto& hourglass = board.Get<HourglassConfirmationModel>();
  Subscriptions answers;
  answers += mirror.OnMirrorPopupConfirmed.Subscribe([this](auto&) { asked += "raise "; });
  answers += mirror.OnMirrorPopupCancelled.Subscribe([this](auto&) { asked += "home "; });
  answers += hourglass.OnHourglassPopupConfirmed.Subscribe([this](auto&) { asked += "skip "; });
  board.Put({0, 0}, 203000);
  board.Put({0, 1}, kBolt);

  for (const bool isReplaced : {false, true}) {
    mirror.OpenMirrorPopup(board.At({0, 0}), board.At({0, 1}));
    hourglass.OpenHourglassPopup(board.At({0, 1}));
    // The new bolt has the same id but is another item, so the question about the old one no
    // longer holds.
    if (isReplaced) board.Put({0, 1}, kBolt);
    mirror.ConfirmMirrorPopup();
    // The confirmation has used up the question, so this cancel adds nothing. The first round
    // gives "raise skip ", the second only "home ", as nobody here listens for a cancelled
    // hourglass.
    mirror.CancelMirrorPopup();
    hourglass.ConfirmHourglassPopup();
    EXPECT_EQ(std::exchange(asked, {}), isReplaced ? "home " : "raise skip ");
  }
}
