#pragma once

#include "base/event.h"
#include "board/cells/board_entry_model.h"
#include "hints/helper_settings.h"

class BoardView;
class BottomBarView;
class HelperIndicatorManager;
class HintGate;
class IBoardModel;
class IndicatorHandController;
class Input;
class ItemSelectionModel;
class Object;

// Puts the hand over the cell or the button that a hint means. Who touches what a lesson has locked
// is shown at once what he can do instead.
class HelperHandController {
 public:
  HelperHandController(HelperIndicatorManager& hints, IndicatorHandController& hand,
                       const IBoardModel& board, const ItemSelectionModel& selection,
                       BoardView& boardView, BottomBarView& bottomBar, const Input& input,
                       const HintGate& gate);

 private:
  void ShowHint();
  Object* TargetOf(HelperIndicatorType type) const;  // null: there is nothing to press
  Object* HintedCell() const;
  Object* QuestsButton() const;
  Object* SuperChargeButton() const;
  void HandleSelected(const EntryRef& entry);

  HelperIndicatorManager& hints_;
  IndicatorHandController& hand_;
  const IBoardModel& board_;
  const ItemSelectionModel& selection_;
  Ref<BoardView> boardView_;
  Ref<BottomBarView> bottomBar_;
  Subscriptions subscriptions_;
};
