/*
 * Plays random moves on the board screen and checks, batch by batch, that the cells show what they
 * hold. A finger object draws its actions from one seeded generator and sends them through the
 * board helper or straight to the game's models. After fifty actions it brings the screen to rest,
 * and only then are the cells compared, since an item still in flight is not yet seen in its cell.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <random>

#include "app/testing/board_screen_moves.h"
#include "app/testing/test_game.h"
#include "base/testing/rounds.h"
#include "board/active_board.h"
#include "board/board.h"
#include "board/cells/board_grid.h"
#include "board/flights/board_item_move_instances_manager.h"
#include "board_screen/board_view.h"
#include "board_screen/cells/board_entry_view.h"
#include "economy/energy/energy.h"
#include "economy/wallets/wallets.h"
#include "options/game_settings_model.h"
#include "platform/engine/input/input.h"
#include "ui/closeable_ui_manager.h"
#include "ui/hud_button_model.h"

namespace {

using testing::IsEmpty;

// A player who never waits for anything.
class RestlessFinger {
 public:
  static constexpr int kAttic = 20;

  RestlessFinger(TestGame& game, BoardScreenMoves& board) : game_(game), board_(board) {}

  // The board is reopened first, since an earlier interruption may have closed it. Of 100 draws,
  // 22 put an item, 28 drag, 28 tap, 16 press a button and 6 interrupt; a draw of 50 is thus the
  // first that taps.
  void Act() {
    if (!game_.Get<IBoardModel>().IsOpen()) game_.Get<OpenBoardModel>().Open();
    const int choice = Below(100);
    if (choice < 22) {
      PutSomething();
    } else if (choice < 50) {
      DragSomething();
    } else if (choice < 78) {
      // The cell is drawn once for the burst, so all one to three taps hit the same cell.
      for (int taps = 1 + Below(3), cell = Below(12); taps > 0; --taps) board_.Tap(CellAt(cell));
    } else if (choice < 94) {
      PressAButton();
    } else {
      Interrupt();
    }
    game_.journey.Frames(Below(4));
  }

  // A press may itself set something moving, so each round presses, rests and asks again. After 20
  // rounds without calm it gives up rather than hang, so the caller has to check IsCalm() itself.
  void ComeToRest() {
    do {
      game_.Get<OpenBoardModel>().Open();
      for (int press = 0; press < 3; ++press) PressAButton();
      board_.Rest();
    } while (!game_.journey.WaitUntil([this] { return IsCalm(); }, 1) && ++stubborn_ < 20);
    stubborn_ = 0;
  }

  bool IsCalm() {
    // The corner cell is found under its own pixel only if nothing that takes touches lies above
    // it.
    const Object* touched = game_.Engine().input.ObjectAt(board_.PixelOf({0, 0}));
    return touched && touched->Get<BoardEntryView>() && board_.ItemsInTheAir() == 0 &&
           board_.WrongCells().empty() &&
           !game_.Get<BoardItemMoveInstancesManager>().HasAnyBoardMoveInstance();
  }

 private:
  // The limit must be above zero; the result runs from 0 to limit - 1.
  int Below(int limit) { return static_cast<int>(random_() % limit); }
  // It keeps to a corner, so that things meet.
  static Vec2Int CellAt(int index) { return {index / 4, index % 4}; }
  Vec2Int AnyCell() { return CellAt(Below(12)); }

  void PutSomething() {
    // Repeated ids are drawn more often: 101000 fills three of the 16 places, 101001 two.
    static constexpr int kMain[] = {101000, 101000, 101000, 101001, 101001, 101007, 100002, 112002,
                                    200000, 201000, 202000, 203000, 204000, 205000, 901000, 902000};
    static constexpr int kOfTheAttic[] = {310000, 310000, 310001, 313000, 901000};
    const Vec2Int cell = AnyCell();
    if (game_.Get<ActiveBoardChangeNotifier>().IsAlt()) {
      board_.Put(cell, kOfTheAttic[Below(std::size(kOfTheAttic))]);
    } else if (const int form = Below(10); form == 0) {
      board_.PutLocked(cell, 101000);
    } else if (form == 1) {
      board_.PutBubble(cell, 101003, 1);
    } else {
      board_.Put(cell, kMain[Below(std::size(kMain))]);
    }
  }

  void DragSomething() {
    board_.Lift(AnyCell());
    board_.MoveTo(Below(8) == 0 ? Vec2{990, 1829} : board_.PixelOf(AnyCell()), 1 + Below(3));
    // This comes before the release, so that the interruption meets a finger that is still down.
    if (Below(10) == 0) Interrupt();
    board_.Release();
  }

  void PressAButton() {
    // The order of names is their priority. A shown button is passed over one time in four, which
    // gives those behind it a turn; at most one is tapped.
    for (const char* name : {"positiveButton", "takeRewards", "closeButton", "itemInfo/primary",
                             "itemInfo/secondary"}) {
      if (!game_.journey.IsShown(name) || Below(4) == 0) continue;
      return game_.journey.Tap(game_.journey.Find(name).WorldCenter());
    }
  }

  void Interrupt() {
    auto& settings = game_.Get<IGameSettingsModel>();
    switch (Below(6)) {
      case 0:
        return game_.Get<BoardView>().Close();
      case 1:
        return game_.Get<IBoardChangeModel>().TryChangeBoard(Below(3) == 0 ? kAttic : 0);
      case 2:
        return settings.ToggleBoardEffectsEnabled(!settings.IsBoardEffectEnabled());
      case 3:
        return game_.clock.Advance(TimeSpan::FromSeconds(70));
      case 4:
        return game_.Get<ICloseableUIManager>().CloseScreensAbove("board");
      default:
        game_.Get<IEnergyModel>().Add(20, EnergyRestoreSource::ActiveInstant);
        game_.Get<IWalletsProvider>().GetHardCurrencyWallet().EarnSilent(20, {});
    }
  }

  TestGame& game_;
  BoardScreenMoves& board_;
  // The fixed seed makes the generator yield the same numbers in each run.
  std::mt19937 random_{14};
  int stubborn_ = 0;
};

TEST(BoardScreenAtRandom, EveryCellEndsUpShowingWhatItHolds) {
  constexpr int kActionsBetweenRests = 50;
  TestGame game;
  BoardScreenMoves board(game);
  board.StartOnAnEmptyBoard();
  board.AddEventBoard(RestlessFinger::kAttic, {8, 6});
  RestlessFinger finger(game, board);

  for (int done = 0; done < Rounds(600, 20'000); done += kActionsBetweenRests) {
    SCOPED_TRACE(done);
    for (int action = 0; action < kActionsBetweenRests; ++action) finger.Act();
    finger.ComeToRest();
    game.Shot("board-at-random");
    // Checked before the calm, which also needs this list to be empty but would only report false.
    ASSERT_THAT(board.WrongCells(), IsEmpty());
    ASSERT_TRUE(finger.IsCalm());
    ASSERT_THAT(game.Errors(), IsEmpty());
  }
}

}  // namespace
