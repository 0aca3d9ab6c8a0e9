/*
 * Picks the first layout of the active board: the main board's from its settings, an event board's
 * from those subscribed.
 */
#include "board/cells/first_board_settings.h"

#include <utility>

#include "base/log.h"
#include "toolkit/ids.h"

void FirstBoardSettingsProvider::SubscribeBoardSettings(int boardId,
                                                        FirstBoardCatalogSettings layout) {
  eventBoards_.emplace(boardId, std::move(layout));
}

void FirstBoardSettingsProvider::SwitchSettings(int boardId) {
  if (!IsMainBoard(boardId) && !eventBoards_.contains(boardId)) {
    // The former board stays active.
    LogError("No FirstBoard settings found for this id: {}", boardId);
    return;
  }
  activeBoardId_ = boardId;
}

std::vector<FirstItemSettings> FirstBoardSettingsProvider::Items() const {
  if (IsMainBoard(activeBoardId_)) return mainBoard_->items;
  const auto layout = eventBoards_.find(activeBoardId_);
  // An event board can be unsubscribed while it is active; its layout is then empty.
  return layout == eventBoards_.end() ? std::vector<FirstItemSettings>() : layout->second.items;
}
