/*
 * Owns one scroller for each board id and funnels their scrolls into a single event that also
 * names the source.
 */
#include "board/event_boards/board_scrolling_manager_model.h"

#include <utility>

void LiveOpsBoardScrollingManagerModel::CreateBoardScrolling(int boardId,
                                                             std::unique_ptr<Scroller> scroller) {
  if (boards_.contains(boardId)) return;
  // The captured raw pointer outlasts the move below, which hands over ownership but leaves the
  // scroller in place.
  Subscription scrolls =
      scroller->OnBoardScroll.Subscribe([this, source = scroller.get()](const BoardScroll& scroll) {
        OnBoardScroll.Raise(source, scroll);
      });
  boards_[boardId] = {std::move(scroller), std::move(scrolls)};
}

ILiveOpsBoardScrollingHelperModel* LiveOpsBoardScrollingManagerModel::RequestBoardScrolling(
    int boardId) const {
  const auto board = boards_.find(boardId);
  return board == boards_.end() ? nullptr : board->second.scroller.get();
}
