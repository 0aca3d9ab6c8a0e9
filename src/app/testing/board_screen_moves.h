#pragma once

#include <string>
#include <vector>

#include "app/testing/board_moves.h"

class BoardEntryView;

// The board with its screen: opens it as the player does, holds items in the air, and looks.
class BoardScreenMoves : public BoardMoves {
 public:
  explicit BoardScreenMoves(TestGame& game) : BoardMoves(game), game_(game) {}

  void Open();  // by its button, once that can be pressed
  void Close();

  // A drag in steps.
  void Lift(Vec2Int cell);
  void MoveTo(Vec2 pixel, int frames = 6);
  void MoveTo(Vec2Int cell, int frames = 6) { MoveTo(PixelOf(cell), frames); }
  void Release();  // the board has heard of it when this returns

  BoardEntryView& ViewAt(Vec2Int cell);
  std::string SpriteAt(Vec2Int cell);  // empty: it shows no item
  int ItemsInTheAir();
  // The cells that do not show what their model holds, or not at rest.
  std::vector<std::string> WrongCells();

 private:
  TestGame& game_;
  Vec2 finger_;
};
