#pragma once

#include "base/geometry.h"

class BoardEntryModel;
class BoardGrid;

// Finds room on the board, in a spiral that starts above a cell and turns clockwise.
class EmptyEntryFinder {
 public:
  explicit EmptyEntryFinder(BoardGrid& grid) : grid_(grid) {}

  // Null when there is none. The first spiral is the cell and its eight neighbours.
  BoardEntryModel* GetNextAvailableEntry(const BoardEntryModel& around,
                                         bool limitedToFirstSpiral = false) const;
  BoardEntryModel* GetNextAvailableEntry() const;  // around the top left cell

  bool HasAvailableEntry() const { return EmptyEntriesCount() > 0; }
  int EmptyEntriesCount() const;

 private:
  BoardEntryModel* Search(Vec2Int start, int steps) const;
  int StepsOverWholeBoard() const;

  BoardGrid& grid_;
};
