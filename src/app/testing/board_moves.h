#pragma once

#include <functional>
#include <vector>

#include "board/cells/board_grid.h"

class ScriptedPointer;
class TestGame;

// Plays the board of a running game. Cells are {row, column}. On the open board a real finger does
// it; while it is closed, a scripted pointer that needs no screen.
class BoardMoves {
 public:
  explicit BoardMoves(TestGame& game) : game_(game) {}

  void Tap(Vec2Int cell);
  void Use(Vec2Int cell);  // selects it if need be, and taps it
  void Drag(Vec2Int from, Vec2Int to);
  void Settle();  // until nothing flies

  BoardEntryModel& At(Vec2Int cell);
  int IdAt(Vec2Int cell);                          // 0: empty
  std::vector<int> Ids();                          // of all cells, row by row
  std::vector<Vec2Int> FreeCellsWith(int itemId);  // not locked, not in a bubble
  Vec2 PixelOf(Vec2Int cell);                      // on the open board

  // Without playing for it.
  BoardItemModel& Put(Vec2Int cell, int itemId);
  void Clear(Vec2Int cell);

 private:
  void WithoutScreen(const std::function<void(ScriptedPointer&)>& move);

  TestGame& game_;
};
