#pragma once

#include <string>
#include <vector>

#include "app/testing/board_moves.h"
#include "values/currency_type.h"

class BoardEntryView;

// The board with its screen: opens it as the player does, holds items in the air, and looks.
class BoardScreenMoves : public BoardMoves {
 public:
  explicit BoardScreenMoves(TestGame& game) : BoardMoves(game), game_(game) {}

  void StartWithEverythingOpen();  // a new game, with sale, storage and prices for cobwebs
  void StartOnAnEmptyBoard();      // the same, with the board open and cleared

  void Open();  // by its button, once that can be pressed
  void Close();
  void Rest();  // until nothing flies or pops; whatever has opened above the board is closed

  // A drag in steps.
  void Lift(Vec2Int cell);
  void MoveTo(Vec2 pixel, int frames = 6);
  void MoveTo(Vec2Int cell, int frames = 6) { MoveTo(PixelOf(cell), frames); }
  void Release();  // the board has heard of it when this returns

  // Without playing for it.
  void PutLocked(Vec2Int cell, int itemId);
  void PutBubble(Vec2Int cell, int itemId, int gems, DynamicCostType cost = {});
  void AddEventBoard(int boardId, Vec2Int size);  // empty, with the things of the attic

  BoardEntryView& ViewAt(Vec2Int cell);
  std::string SpriteAt(Vec2Int cell);  // empty: it shows no item
  int ItemsInTheAir();
  // The cells that do not show what their model holds, or not at rest.
  std::vector<std::string> WrongCells();

 private:
  TestGame& game_;
  Vec2 finger_;
};
