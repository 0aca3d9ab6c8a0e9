/*
 * Finds an empty cell by walking a square spiral out from a start cell and asking the grid about
 * each position. Positions off the board are walked over like full cells, so the walk needs enough
 * steps to reach the far corner.
 */
#include "board/cells/empty_entry_finder.h"

#include <algorithm>

#include "board/cells/board_grid.h"

BoardEntryModel* EmptyEntryFinder::GetNextAvailableEntry(const BoardEntryModel& around,
                                                         bool limitedToFirstSpiral) const {
  constexpr int kNeighbours = 8;
  return Search(around.Position(), limitedToFirstSpiral ? kNeighbours : StepsOverWholeBoard());
}

BoardEntryModel* EmptyEntryFinder::GetNextAvailableEntry() const {
  return Search({0, 0}, StepsOverWholeBoard());
}

int EmptyEntryFinder::EmptyEntriesCount() const {
  return static_cast<int>(
      std::ranges::count_if(grid_, [](const BoardEntryModel& entry) { return !entry.HasItem(); }));
}

int EmptyEntryFinder::StepsOverWholeBoard() const {
  // On 9 rows by 7 columns side is 17: 8 cells out in each direction, enough to get from one
  // corner to the opposite one.
  const int side = 2 * std::max(grid_.Rows(), grid_.Columns()) - 1;
  return side * side;
}

BoardEntryModel* EmptyEntryFinder::Search(Vec2Int start, int steps) const {
  constexpr Vec2Int kDirections[] = {{-1, 0}, {0, 1}, {1, 0}, {0, -1}};
  Vec2Int position = start;
  int leg = 0;
  int stepsOnLeg = 0;
  // Step 0 looks at the start itself, so 8 steps look at 9 cells.
  for (int step = 0; step <= steps; ++step) {
    BoardEntryModel* entry = grid_.Find(position);
    if (entry && !entry->HasItem()) return entry;

    position.x += kDirections[leg % 4].x;
    position.y += kDirections[leg % 4].y;
    if (++stepsOnLeg > leg / 2) {  // the legs are 1, 1, 2, 2, 3, 3 … steps long
      ++leg;
      stepsOnLeg = 0;
    }
  }
  return nullptr;
}
