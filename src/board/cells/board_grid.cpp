/*
 * Builds cell models over a saved grid and finds them by position or item. They refer to the saved
 * cells, so that grid must outlive them and not be resized.
 */
#include "board/cells/board_grid.h"

#include <fmt/core.h>

#include "base/error.h"

void BoardGrid::Load(SavedGrid& saved) {
  Unload();
  rows_ = static_cast<int>(saved.size());
  // Each row must be as wide as the first, because Find counts on it.
  columns_ = saved.empty() ? 0 : static_cast<int>(saved.front().size());
  for (std::vector<BoardEntryData>& row : saved) {
    for (BoardEntryData& cell : row) entries_.emplace_back(cell);
  }
}

void BoardGrid::Unload() {
  rows_ = columns_ = 0;
  entries_.clear();
}

BoardEntryModel* BoardGrid::Find(Vec2Int position) {
  const auto [row, column] = position;
  if (row < 0 || row >= rows_ || column < 0 || column >= columns_) return nullptr;
  // With 7 columns, row 2 and column 3 give 2 * 7 + 3 = 17.
  return &entries_[row * columns_ + column];
}

BoardEntryModel& BoardGrid::At(Vec2Int position) {
  if (BoardEntryModel* entry = Find(position)) return *entry;
  throw ArgumentError(fmt::format("({}, {}) is not on the board", position.x, position.y));
}

BoardEntryModel* BoardGrid::FindItem(ItemUniqueId uniqueId) {
  for (BoardEntryModel& entry : entries_) {
    if (entry.HasItem() && entry.Item()->UniqueId() == uniqueId) return &entry;
  }
  return nullptr;
}
