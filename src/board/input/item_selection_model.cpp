/*
 * Selection changes all pass through Write, so selecting cell A twice leaves A as both selected
 * and previous.
 */
#include "board/input/item_selection_model.h"

#include <utility>

void ItemSelectionModel::DeselectEntry(const BoardEntryModel& entry) {
  if (SelectedEntry() == &entry) ClearSelection();
}

void ItemSelectionModel::Write(EntryRef entry) {
  previous_ = std::exchange(selected_, entry);
  OnEntrySelected.Raise(entry);
}
