#pragma once

#include "base/event.h"
#include "board/cells/board_grid.h"

// The board as a whole: its cells, whether its screen is open, and what a drop comes to.
class IBoardModel {
 public:
  virtual ~IBoardModel() = default;

  virtual BoardGrid& Entries() const = 0;
  virtual BoardEntryModel* LastChangedEntry() const = 0;  // by the last action that is over
  virtual bool UseAlternativeBoardEntryBackground() const = 0;

  // The item of `origin` is dropped: it is used on what is there, merges, pushes, swaps or moves.
  virtual void Move(BoardEntryModel& origin, BoardEntryModel& destination) = 0;

  // For the screen.
  virtual bool IsOpen() const = 0;
  virtual void Open() = 0;
  virtual void Close() = 0;
  virtual void SetBoardMeasurements() = 0;  // once the cells stand in their places

  Event<> OnOpened;
  Event<> OnClosed;
  Event<> OnClosedByPlayer;      // raised by the screen
  Event<bool> OnBoardDisplayed;  // raised by the screen: whether it hides the top bar
};

// Loads one board in the place of another.
class IBoardChangeModel {
 public:
  virtual ~IBoardChangeModel() = default;

  virtual void TryChangeBoard(int boardId) = 0;     // the loaded one is loaded anew
  virtual void TryExitEventBoard(int boardId) = 0;  // to the main board, if that one is loaded

  Event<> OnBoardChanged;  // also for the first one
};
