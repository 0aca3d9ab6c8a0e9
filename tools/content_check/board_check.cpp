/*
 * Compares the layout of the first board with the size of the main board and with the item
 * settings. The number of cells must match, each item must be known, and a locked one must be able
 * to merge.
 */
#include <map>
#include <string>

#include "checks.h"
#include "value_at.h"

namespace json = boost::json;

namespace {

constexpr char kFirstBoard[] = "Settings/Remote/first-board-settings.json";
constexpr char kMainBoardVisuals[] = "Databases/MainBoardVisualsDatabase.json";

// Returns the product even for a size it reports, so the layout is still compared with it.
int CellsOfMainBoard(Content& content) {
  const json::value visuals = content.Json(kMainBoardVisuals);
  const int rows = ValueAt<int>(visuals, "/structureEntry/slotCountHeight");
  const int columns = ValueAt<int>(visuals, "/structureEntry/slotCountWidth");
  if (rows < 1 || rows > 9 || columns < 2 || columns > 7) {
    content.Report(kMainBoardVisuals, "a board has 1 to 9 rows of 2 to 7 cells");
  }
  return rows * columns;
}

}  // namespace

void CheckFirstBoard(Content& content) {
  std::map<int, bool> isMergeable;
  for (const json::value& item :
       ValueAt<json::array>(content.Settings("board-item-settings"), "/items")) {
    // The member only has to be there: an empty object counts as mergeable.
    isMergeable[ValueAt<int>(item, "/id")] = item.as_object().contains("mergeable");
  }

  const auto layout = ValueAt<json::array>(content.Json(kFirstBoard), "/items");
  const int cells = CellsOfMainBoard(content);
  if (std::ssize(layout) != cells) {
    content.Report(kFirstBoard, std::to_string(layout.size()) + " cells for a board of " +
                                    std::to_string(cells));
  }
  for (const json::value& cell : layout) {
    if (!ValueAt<bool>(cell, "/hasItem")) continue;
    const int id = ValueAt<int>(cell, "/id");
    // Asked before the square brackets are used below, as those would add an unknown id to the
    // map.
    if (!isMergeable.contains(id)) {
      content.Report(kFirstBoard,
                     "Item not found on board item settings. Id: " + std::to_string(id));
    } else if (ValueAt<bool>(cell, "/isLocked") && !isMergeable[id]) {
      content.Report(kFirstBoard,
                     "Locked item with max level in FirstBoardSettings. Id: " + std::to_string(id));
    }
  }
}
