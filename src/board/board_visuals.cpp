/*
 * Picks the look of whichever board is active at the moment of the call.
 */
#include "board/board_visuals.h"

#include <utility>

#include "board/active_board.h"

BoardVisualsProvider::BoardVisualsProvider(const MainBoardVisualsDatabase& mainBoard,
                                           const ActiveBoardChangeNotifier& activeBoard)
    : activeBoard_(activeBoard), mainBoard_{mainBoard.structureEntry, mainBoard.spriteEntry} {}

void BoardVisualsProvider::AddEventBoard(int boardId, BoardVisuals visuals) {
  // A second look for the same id replaces the first.
  eventBoards_[boardId] = std::move(visuals);
}

const BoardVisuals& BoardVisualsProvider::Active() const {
  // Looked up at each call, so a switch of boards needs no notice here.
  const auto event = eventBoards_.find(activeBoard_.ActiveBoard());
  return event == eventBoards_.end() ? mainBoard_ : event->second;
}
