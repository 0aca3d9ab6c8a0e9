/*
 * Fills the grid from a saved board, or from the first layout when the save holds no entries. Load
 * unloads the grid and resets the index, then evens out the saved rows, hands them to the grid and
 * only then puts items into its cells. The index is reset once more when the items stand. Saved
 * records the generator cannot make into items are moved to cachedEntries, not dropped.
 */
#include "board/cells/board_loader.h"

#include <algorithm>
#include <utility>

#include "base/log.h"
#include "board/board_visuals.h"
#include "board/cells/board_grid.h"
#include "board/cells/board_item_generator.h"
#include "board/cells/first_board_settings.h"
#include "board/changes/board_entry_indexer.h"

namespace {
// Gives all rows the length of the longest, and each cell its position.
void Square(SavedGrid& saved) {
  // Rows of 7 and 5 cells both become 7 long. Positions come from the indices, whatever the save
  // said.
  size_t columns = 0;
  for (const auto& row : saved) columns = std::max(columns, row.size());
  for (int x = 0; x < std::ssize(saved); ++x) {
    saved[x].resize(columns);
    for (int y = 0; y < std::ssize(saved[x]); ++y) saved[x][y].position = {x, y};
  }
}
}  // namespace

BoardLoader::BoardLoader(BoardGrid& grid, BoardEntryIndexer& indexer, BoardItemGenerator& generator,
                         const FirstBoardSettingsProvider& layouts,
                         const BoardVisualsProvider& visuals)
    : grid_(grid), indexer_(indexer), generator_(generator), layouts_(layouts), visuals_(visuals) {}

void BoardLoader::Load(BoardData& board) {
  grid_.Unload();
  indexer_.ResetIndex();

  // Has to be read before the emplace, after which a new board has entries too.
  const bool isNew = !board.entries;
  if (isNew) {
    const BoardStructureEntry& size = visuals_.GetBoardStructureEntry();
    board.entries.emplace(size.slotCountHeight, std::vector<BoardEntryData>(size.slotCountWidth));
  }
  Square(*board.entries);
  grid_.Load(*board.entries);
  if (isNew) {
    FillFirstBoard();
  } else {
    RestoreItems(board);
  }
  indexer_.ResetIndex();
}

void BoardLoader::RestoreItems(BoardData& board) {
  for (BoardEntryModel& entry : grid_) {
    const auto [row, column] = entry.Position();
    OneOf<PersistentBoardItemData>& saved = (*board.entries)[row][column].item;
    if (!saved) continue;
    if (generator_.CanGenerateItem(saved->id)) {
      entry.SetItem(generator_.GenerateItem(*saved, true));
      continue;
    }
    LogError("Cannot generate board item with id {}. ItemData will be cached.", saved->id);
    // The exchange empties the saved cell itself, as saved is a reference into it, so the record
    // lies in one place only.
    board.cachedEntries.push_back(*std::exchange(saved, {}));
  }
}

void BoardLoader::FillFirstBoard() {
  const std::vector<FirstItemSettings> layout = layouts_.Items();
  auto next = layout.begin();
  for (BoardEntryModel& entry : grid_) {
    if (next == layout.end()) {
      LogError("The first layout of the board ends after {} cells", layout.size());
      return;
    }
    // The step to the next entry comes before the checks, so an entry without an item or with an
    // unknown one still uses up its cell and the later ones keep their places.
    const FirstItemSettings& item = *next++;
    if (!item.hasItem) continue;
    if (!generator_.CanGenerateItem(item.id)) {
      LogError("The first layout of the board names the unknown item {}", item.id);
      continue;
    }
    entry.SetItem(generator_.GenerateItem(
        item.id, {item.isLocked, item.isHidden, item.hiddenItemId, item.lockedRegion}));
  }
}
