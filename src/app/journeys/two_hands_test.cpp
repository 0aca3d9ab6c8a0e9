/*
 * Plays at random on one running game and checks after each round that the board can still be
 * used. Act does one random thing, and ComeToRest then lifts the fingers and closes whatever is
 * open until IsCalm holds or its tries are used up. The game is not started anew between rounds,
 * so each begins with what the last one left behind. The random numbers have a fixed seed, and a
 * failed round prints its number and State.
 */
#include <gmock/gmock.h>

#include <random>

#include "app/pause_manager.h"
#include "app/testing/board_screen_moves.h"
#include "app/testing/test_game.h"
#include "board/board.h"
#include "board/cells/board_grid.h"
#include "board/input/item_drag_model.h"
#include "board_screen/board_view.h"
#include "board_screen/cells/board_entry_view.h"
#include "economy/wallets/wallets.h"
#include "hud/view/bottom_bar_view.h"
#include "platform/engine/input/input.h"
#include "ui/closeable_ui_manager.h"
#include "ui/hud_button_model.h"

namespace {

using testing::IsEmpty;

// Two fingers that touch anything, each without regard for the other, Escape, and a window that
// loses the player's attention in the midst of it.
class TwoHands {
 public:
  TwoHands(TestGame& game, BoardScreenMoves& board) : game_(game), board_(board) {}

  void Act() {
    Input& input = game_.Engine().input;
    // The choice is out of 100: 12 put an item, 73 use a finger, 7 press Back, 3 pause the game, 2
    // let 70 seconds pass and 3 earn currency.
    const int choice = Below(100);
    if (Below(3) == 0) OpenBoard();
    if (choice < 12) {
      Put();
    } else if (choice < 85) {
      // True becomes 1, so the second finger acts in one case of three and the first in the other
      // two.
      const int finger = Below(3) == 0;
      Vec2& at = places_[finger];
      // A finger that is up can only be pressed. One that is down moves or is lifted with equal
      // chance, so a drag may last over many other actions.
      if (!isDown_[finger]) {
        at = SomePlace();
        input.Press(finger, at);
        isDown_[finger] = true;
      } else if (Below(2) == 0) {
        at = SomePlace();
        input.Move(finger, at);
      } else {
        // The finger is lifted where it last was, since at still holds the place of its last press
        // or move.
        input.Release(finger, at);
        isDown_[finger] = false;
      }
    } else if (choice < 92) {
      input.Key(InputKey::Back);
    } else if (choice < 95) {
      game_.journey.GetShell().SetPaused(true);
      // The time passes while the shell is paused, so the game meets it as one leap on its return,
      // either a short one or one of several minutes.
      game_.clock.Advance(TimeSpan::FromSeconds(Below(2) == 0 ? 2 : 400));
      game_.journey.GetShell().SetPaused(false);
    } else if (choice < 97) {
      game_.clock.Advance(TimeSpan::FromSeconds(70));
    } else {
      game_.Get<IWalletsProvider>().GetHardCurrencyWallet().EarnSilent(20, {});
    }
    // The next action must not find the game paused, whatever this one has touched.
    ComeBack();
    // From 0 to 3 frames pass, so some actions follow each other within the same frame.
    game_.journey.Frames(Below(4));
  }

  void ComeToRest() {
    Input& input = game_.Engine().input;
    for (int finger : {0, 1}) {
      if (isDown_[finger]) input.Release(finger, places_[finger]);
      isDown_[finger] = false;
    }
    game_.journey.Frames(3);
    ComeBack();
    game_.WaitUntil([this] { return !game_.Get<IPauseManagerModel>().IsLoading(); });
    // One try may uncover the next window, so there are up to 40, each followed by a second for
    // things to settle. If they do not suffice, the test's own check of IsCalm fails.
    for (int i = 0; i < 40 && !IsCalm(); ++i) {
      for (const char* name : {"ok", "rejectButton", "takeRewards", "negativeButton", "closeButton",
                               "positiveButton"}) {
        if (game_.journey.IsShown(name)) {
          game_.journey.Tap(game_.journey.Find(name).WorldCenter());
          // One button for each try: the tap may change what is shown, so the names are looked up
          // afresh next time.
          break;
        }
      }
      game_.Get<ICloseableUIManager>().CloseScreensAbove("board");
      OpenBoard();
      game_.journey.Wait(1);
    }
  }

  // The board is calm if a touch on its first cell would reach an entry of the board, which no
  // window then covers, and if no item flies, is dragged or is shown in a wrong cell.
  bool IsCalm() {
    const Object* touched = game_.Engine().input.ObjectAt(board_.PixelOf({0, 0}));
    return touched && touched->Get<BoardEntryView>() && board_.ItemsInTheAir() == 0 &&
           !game_.Get<ItemDragModel>().IsDraggingItem() && board_.WrongCells().empty();
  }

  std::string State() {
    const Object* touched = game_.Engine().input.ObjectAt(board_.PixelOf({0, 0}));
    std::string state = game_.journey.GetShell().IsPaused() ? "paused, touches" : "touches";
    // Names what lies under the first cell and then its parents, from the inside out, so the
    // window in the way can be told from the message.
    for (; touched; touched = touched->Parent()) state += " < " + touched->name;
    for (const ICloseable* screen : game_.Get<ICloseableUIManager>().Closeables()) {
      state += " | " + screen->UIId();
    }
    return state;
  }

 private:
  int Below(int limit) { return static_cast<int>(random_() % limit); }

  void ComeBack() {  // a finger may have found the button that leaves the game
    if (game_.journey.GetShell().IsPaused()) game_.journey.GetShell().SetPaused(false);
  }
  void OpenBoard() {
    if (game_.Get<ICloseableUIManager>().AnyCloseableOpen()) return;
    game_.Get<OpenBoardModel>().Open();
  }

  Vec2 SomePlace() {
    static constexpr const char* kNames[] = {
        "positiveButton",     "takeRewards",  "closeButton", "itemInfo/primary",
        "itemInfo/secondary", "storage/body", "sortButton",  "RewardInventoryView",
        "infoButton",         "buy"};
    const int choice = Below(10);
    // Of ten touches six go to a cell and three to a named button. The last one, and those whose
    // button is not shown, go anywhere on the screen.
    if (choice < 6) return board_.PixelOf({Below(4), Below(4)});
    if (choice < 9) {
      const char* name = kNames[Below(std::size(kNames))];
      if (game_.journey.IsShown(name)) return game_.journey.Find(name).WorldCenter();
    }
    return {static_cast<float>(Below(1080)), static_cast<float>(Below(1920))};
  }

  void Put() {
    static constexpr int kThings[] = {101000, 101000, 101000, 101001, 101007, 100002,
                                      112002, 200000, 201000, 202000, 203000, 204000,
                                      205000, 206000, 604000, 901000};
    const Vec2Int cell = {Below(4), Below(4)};
    // An item is put only on an open board and while none is dragged. Otherwise the action does
    // nothing.
    if (game_.Get<ItemDragModel>().IsDraggingItem() || !game_.Get<IBoardModel>().IsOpen()) return;
    board_.Put(cell, kThings[Below(std::size(kThings))]);
  }

  TestGame& game_;
  BoardScreenMoves& board_;
  // The same seed gives the same sequence of draws on each run.
  std::mt19937 random_{3};
  Vec2 places_[2];
  bool isDown_[2] = {};
};

TEST(TwoHandsAtOnce, LeaveAGameThatStillAnswers) {
  TestGame game;
  BoardScreenMoves board(game);
  board.StartOnAnEmptyBoard();
  TwoHands hands(game, board);
  for (int round = 0; round < Rounds(20, 1000); ++round) {
    SCOPED_TRACE(round);
    for (int action = 0; action < 60; ++action) hands.Act();
    hands.ComeToRest();
    ASSERT_TRUE(hands.IsCalm()) << hands.State();
    ASSERT_THAT(board.WrongCells(), IsEmpty());
    ASSERT_THAT(game.Errors(), IsEmpty());
  }
}

}  // namespace
