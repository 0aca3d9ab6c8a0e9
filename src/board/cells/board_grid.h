#pragma once

#include <deque>

#include "board/cells/board_entry_model.h"

// The cells of the board that is loaded. A loop over it goes row by row.
class BoardGrid {
 public:
  void Load(SavedGrid& saved);  // all empty, whatever the saved cells hold
  void Unload();

  int Rows() const { return rows_; }
  int Columns() const { return columns_; }
  BoardEntryModel* Find(Vec2Int position);           // null off the board
  BoardEntryModel& At(Vec2Int position);             // throws off the board
  BoardEntryModel* FindItem(ItemUniqueId uniqueId);  // null: it has left the board

  auto begin() { return entries_.begin(); }
  auto end() { return entries_.end(); }
  auto begin() const { return entries_.begin(); }
  auto end() const { return entries_.end(); }

 private:
  std::deque<BoardEntryModel> entries_;
  int rows_ = 0;
  int columns_ = 0;
};
