#pragma once

#include "base/event.h"
#include "board_screen/board_presenter.h"

class BoardCells;
class ItemSaleManagerModel;

// Lets a sold item shrink away, and come back when the sale is undone.
class ItemSaleController : public BoardPresenter {
 public:
  ItemSaleController(const ItemSaleManagerModel& sale, BoardCells& cells)
      : sale_(sale), cells_(cells) {}

  void Enable() override;
  void Disable() override { subscriptions_.Drop(); }

 private:
  const ItemSaleManagerModel& sale_;
  BoardCells& cells_;
  Subscriptions subscriptions_;
};
