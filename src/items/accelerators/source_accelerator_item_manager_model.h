/*
 * Declares the link between playing music and the generators near it. The model keeps no list of
 * accelerators: it searches the grid whenever it needs them.
 */
#pragma once

#include <vector>

#include "board/board_change_notifier.h"
#include "board/cells/board_entry_model.h"

class BoardActions;
class BoardGrid;
class ItemDragModel;
class SourceAcceleratorItemModel;

// Tells every generator how fast the music around it makes it recharge.
class ISourceAcceleratorItemManagerModel {
 public:
  virtual ~ISourceAcceleratorItemManagerModel() = default;
  // Raised with the cell at each tick, and a last time when the music falls silent but stays on
  // the board.
  Event<EntryRef> OnEffectTimerValueChanged;
};

class SourceAcceleratorItemManagerModel final : public ISourceAcceleratorItemManagerModel {
 public:
  SourceAcceleratorItemManagerModel(BoardGrid& grid, BoardActions& actions,
                                    const IBoardChangeNotifierModel& changes, ItemDragModel& drag);

  // Once for each accelerator: a second call would subscribe to its events again.
  void Watch(SourceAcceleratorItemModel& accelerator);
  void LoadBoard();

 private:
  std::vector<const SourceAcceleratorItemModel*> PlayingAround(const BoardEntryModel& entry) const;
  void CreditTimeAway();
  void UpdateAccelerations();
  void HandleChanges(const EntryChanges& changes);
  void Destroy(BoardEntryModel& entry);

  BoardGrid& grid_;
  BoardActions& actions_;
  ItemDragModel& drag_;
  Subscriptions subscriptions_;
};
