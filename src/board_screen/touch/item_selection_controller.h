#pragma once

#include "base/event.h"
#include "board_screen/board_presenter.h"

class BoardEntryModel;
class BoardInputManagerModel;
class BoardView;
class ItemDragModel;
class ItemSaleManagerModel;
class ItemSelectionModel;
struct DragEnd;

// Puts the frame around the selected cell, and takes it away while that means nothing.
class ItemSelectionController : public BoardPresenter {
 public:
  ItemSelectionController(const ItemSelectionModel& selection, const BoardInputManagerModel& input,
                          const ItemDragModel& drags, const ItemSaleManagerModel& sale,
                          BoardView& view)
      : selection_(selection), input_(input), drags_(drags), sale_(sale), view_(view) {}

  void Enable() override;
  void Disable() override;

 private:
  void ShowOn(const BoardEntryModel* entry);
  void Hide();
  void HandleDragEnd(const DragEnd& drop);

  const ItemSelectionModel& selection_;
  const BoardInputManagerModel& input_;
  const ItemDragModel& drags_;
  const ItemSaleManagerModel& sale_;
  BoardView& view_;
  Subscriptions subscriptions_;
};
