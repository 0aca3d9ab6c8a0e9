#pragma once

#include <vector>

#include "board/cells/board_grid.h"

// The part of that kind on a cell; null when there is none.
template <class Part>
Part* PartOn(const BoardEntryModel& entry) {
  return entry.HasItem() ? entry.Item()->Part<Part>() : nullptr;
}

// All on the board, row by row. The board may change while the list is walked.
template <class Part>
std::vector<Ref<Part>> PartsOn(const BoardGrid& grid) {
  std::vector<Ref<Part>> parts;
  for (const BoardEntryModel& entry : grid) {
    if (Part* part = PartOn<Part>(entry)) parts.push_back(part);
  }
  return parts;
}
