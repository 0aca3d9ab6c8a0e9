/*
 * Declares the presenter that ties the selection frame to its cell; it reads the models through
 * const references and changes only the view.
 */
#pragma once

#include "base/event.h"
#include "board_screen/board_presenter.h"

class BoardEntryModel;
class BoardView;
class ItemDragModel;
class ItemSaleManagerModel;
class ItemSelectionModel;

// Puts the frame around the selected cell, and takes it away while that means nothing.
class ItemSelectionController : public BoardPresenter {
 public:
  // Nothing is subscribed here; that waits for Enable. The references must outlive this object.
  ItemSelectionController(const ItemSelectionModel& selection, const ItemDragModel& drags,
                          const ItemSaleManagerModel& sale, BoardView& view)
      : selection_(selection), drags_(drags), sale_(sale), view_(view) {}

  void Enable() override;
  void Disable() override;

 private:
  void ShowOn(const BoardEntryModel* entry);
  void Hide();

  const ItemSelectionModel& selection_;
  const ItemDragModel& drags_;
  const ItemSaleManagerModel& sale_;
  BoardView& view_;
  // Belongs to a single drag and is replaced with the next, while the collection below lasts from
  // Enable to Disable.
  Subscription lift_;
  Subscriptions subscriptions_;
};
