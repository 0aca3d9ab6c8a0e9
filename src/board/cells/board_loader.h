#pragma once

#include "board/cells/board_data.h"

class BoardEntryIndexer;
class BoardGrid;
class BoardItemGenerator;
class BoardVisualsProvider;
class FirstBoardSettingsProvider;

// Puts a saved board into the grid; one that was never played gets its first layout.
class BoardLoader {
 public:
  BoardLoader(BoardGrid& grid, BoardEntryIndexer& indexer, BoardItemGenerator& generator,
              const FirstBoardSettingsProvider& layouts, const BoardVisualsProvider& visuals);

  void Load(BoardData& board);

 private:
  void RestoreItems(BoardData& board);
  void FillFirstBoard();

  BoardGrid& grid_;
  BoardEntryIndexer& indexer_;
  BoardItemGenerator& generator_;
  const FirstBoardSettingsProvider& layouts_;
  const BoardVisualsProvider& visuals_;
};
