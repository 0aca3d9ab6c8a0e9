#pragma once

#include "base/event.h"
#include "base/ref.h"
#include "toolkit/lazy.h"

class BoardEventView;
class BoardView;
class LiveOpsRewardPictures;
class LiveOpsVisualsDatabase;
class RewardTrackPopup;
struct BoardEventWidgets;

// Puts the panel of an event around its board, whenever that is built.
class BoardEventPanels {
 public:
  BoardEventPanels(BoardEventWidgets& widgets, const BoardView& board,
                   const LiveOpsVisualsDatabase& looks, const LiveOpsRewardPictures& pictures,
                   RewardTrackPopup& trackPopup)
      : widgets_(widgets),
        board_(board),
        looks_(looks),
        pictures_(pictures),
        trackPopup_(trackPopup) {}

  void Initialize();

 private:
  void Show(int boardId);

  BoardEventWidgets& widgets_;
  const BoardView& board_;
  const LiveOpsVisualsDatabase& looks_;
  const LiveOpsRewardPictures& pictures_;
  RewardTrackPopup& trackPopup_;
  Ref<BoardEventView> panel_;  // of the last event; it stays while the main board is shown
  int panelBoard_ = 0;
  Subscription boards_;
};
