#pragma once

#include "board_screen/cells/board_entry_visual_controller.h"
#include "ui/ui_hold.h"

// A cell of the board. While a flight, a finger or a clip has its item, that one holds the cell;
// when the last hold goes, the cell shows what its model has. So none can stay wrong.
class BoardEntryController : public BoardEntryVisualController {
 public:
  BoardEntryController(BoardEntryModel& model, BoardEntryView& view, const CellServices& services);

  [[nodiscard]] UIHold Vacate();  // it looks empty
  bool IsHeld() const { return holds_ > 0; }
  void SyncView();  // ShowItem, unless it is held

  // Holds it for a routine that shows something on it; whoever clears it ends that.
  void Perform(Routine performance);
  void EndPerformance();
  void ClearItem() override;

 private:
  Routine PerformAndShow(Routine performance);

  int holds_ = 0;
  bool isPerforming_ = false;
  UniqueCoroutine performance_;
  Subscription interactable_;
};
