#pragma once

#include <memory>
#include <vector>

#include "board_screen/cells/board_entry_controller.h"

class BoardGrid;
class BoardView;

// The presenters of all cells of the board that is loaded, row by row.
class BoardCells {
 public:
  BoardCells(BoardGrid& grid, BoardView& view, const CellServices& services)
      : grid_(grid), view_(view), services_(services) {}

  void Build();

  // Null for a cell of a board that is gone, or is not built yet.
  BoardEntryController* GetControllerByModel(const BoardEntryModel* model) const;
  BoardEntryController* GetControllerByModel(const EntryRef& model) const {
    return GetControllerByModel(model.Get());
  }
  auto begin() const { return cells_.begin(); }
  auto end() const { return cells_.end(); }

  // The partners of a dragged item are easier to hit, and drawn above their neighbours.
  void HighlightSimilarEntries(const BoardEntryModel& dragged);
  void ResetSiblingIndexes();

 private:
  BoardGrid& grid_;
  BoardView& view_;
  const CellServices& services_;
  std::vector<std::unique_ptr<BoardEntryController>> cells_;
};
