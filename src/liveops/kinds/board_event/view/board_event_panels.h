#pragma once

#include "base/event.h"
#include "base/ref.h"
#include "toolkit/lazy.h"

class AlternativeSourceManagerModel;
class BoardEventView;
class BoardView;
class LiveOpsBoardScrollingManagerModel;
class LiveOpsRewardPictures;
class LiveOpsVisualsDatabase;
class RewardTrackPopup;
class TradingManagerModel;
struct BoardEventWidgets;

// Puts the panel of an event around its board, whenever that is built. Of the widgets in its
// template it shows those that the event has a use for.
class BoardEventPanels {
 public:
  BoardEventPanels(BoardEventWidgets& widgets, const BoardView& board,
                   const LiveOpsVisualsDatabase& looks, const LiveOpsRewardPictures& pictures,
                   RewardTrackPopup& trackPopup, const AlternativeSourceManagerModel& ladders,
                   const TradingManagerModel& trades,
                   const LiveOpsBoardScrollingManagerModel& scrolling)
      : widgets_(widgets),
        board_(board),
        looks_(looks),
        pictures_(pictures),
        trackPopup_(trackPopup),
        ladders_(ladders),
        trades_(trades),
        scrolling_(scrolling) {}

  void Initialize();

 private:
  void Show(int boardId);

  BoardEventWidgets& widgets_;
  const BoardView& board_;
  const LiveOpsVisualsDatabase& looks_;
  const LiveOpsRewardPictures& pictures_;
  RewardTrackPopup& trackPopup_;
  const AlternativeSourceManagerModel& ladders_;
  const TradingManagerModel& trades_;
  const LiveOpsBoardScrollingManagerModel& scrolling_;
  Ref<BoardEventView> panel_;  // of the last event; it stays while the main board is shown
  int panelBoard_ = 0;
  Subscription boards_;
};
