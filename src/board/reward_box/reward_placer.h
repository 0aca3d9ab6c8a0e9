#pragma once

#include <optional>

#include "board/cells/board_entry_model.h"

class BoardActions;
class BoardFlights;
class BoardGrid;
class BoardItemGenerator;
class EmptyEntryFinder;

// What the reward box does to the board.
class RewardPlacer {
 public:
  RewardPlacer(BoardGrid& grid, const EmptyEntryFinder& finder, BoardItemGenerator& generator,
               BoardActions& actions, BoardFlights& flights)
      : grid_(grid), finder_(finder), generator_(generator), actions_(actions), flights_(flights) {}

  // The wanted one if it is free, else the first free one. Null on a full board.
  BoardEntryModel* FindCell(std::optional<Vec2Int> wanted) const;
  void Lay(int itemId, const EntryRef& cell, Vec2 flyingFrom);
  void TellHoldingsChanged();

 private:
  BoardGrid& grid_;
  const EmptyEntryFinder& finder_;
  BoardItemGenerator& generator_;
  BoardActions& actions_;
  BoardFlights& flights_;
};
