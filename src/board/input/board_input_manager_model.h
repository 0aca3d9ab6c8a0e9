#pragma once

#include "base/event.h"
#include "board/cells/board_entry_model.h"

class BoardItemGenerator;
class InputModel;
class ItemSelectionModel;

struct DragEnd {
  EntryRef start;
  EntryRef end;  // empty: beside the board
  bool isValidMovement = false;
  bool isValidClick = false;
};

// Selects what is touched, says whether it may be dragged, and judges where it is dropped.
class BoardInputManagerModel {
 public:
  BoardInputManagerModel(InputModel& input, ItemSelectionModel& selection,
                         const BoardItemGenerator& generator);

  bool IsDragging() const { return static_cast<bool>(dragStart_); }

  Event<EntryRef> OnClick;
  Event<EntryRef, bool> OnDragStart;  // and whether its item can follow the pointer
  Event<DragEnd> OnDragEnd;
  Event<ToastNotificationType> OnInvalidInputTriggered;

 private:
  void HandleClick(const EntryRef& entry);
  void HandleDragStart(const EntryRef& entry);
  void HandleDragEnd(const EntryRef& target);
  bool MayDropOn(const BoardEntryModel& target);
  std::optional<ToastNotificationType> RefusalOfDrop(const BoardItemModel& dragged,
                                                     const BoardItemModel& target) const;

  ItemSelectionModel& selection_;
  const BoardItemGenerator& generator_;
  EntryRef dragStart_;
  Subscriptions subscriptions_;
};
