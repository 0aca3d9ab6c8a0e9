#pragma once

#include "base/event.h"
#include "board/cells/board_entry_model.h"

// The one selected cell of the board, and the one before it: when they are the same, it was tapped
// a second time.
class ItemSelectionModel {
 public:
  BoardEntryModel* SelectedEntry() const { return selected_.Get(); }
  BoardEntryModel* PreviousSelectedEntry() const { return previous_.Get(); }

  void SelectEntry(BoardEntryModel& entry) { Write(entry); }
  void Reselect() { Write(selected_); }
  void ClearSelection() { Write({}); }
  void DeselectEntry(const BoardEntryModel& entry);  // if it is the selected one

  Event<EntryRef> OnEntrySelected;  // at every write, also of the same cell or of none

 private:
  void Write(EntryRef entry);

  EntryRef selected_;
  EntryRef previous_;
};
