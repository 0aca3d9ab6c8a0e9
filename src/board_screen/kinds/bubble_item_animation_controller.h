#pragma once

#include "base/event.h"
#include "board_screen/board_presenter.h"

class BoardCells;
class IBubbleItemManagerModel;
class ItemDragController;

// Shows a bubble once more when it has been bought or has run out, so that it is seen to burst.
class BubbleItemAnimationController : public BoardPresenter {
 public:
  BubbleItemAnimationController(const IBubbleItemManagerModel& bubbles, BoardCells& cells,
                                ItemDragController& drags)
      : bubbles_(bubbles), cells_(cells), drags_(drags) {}

  void Enable() override;
  void Disable() override { subscriptions_.Drop(); }

 private:
  const IBubbleItemManagerModel& bubbles_;
  BoardCells& cells_;
  ItemDragController& drags_;
  Subscriptions subscriptions_;
};
