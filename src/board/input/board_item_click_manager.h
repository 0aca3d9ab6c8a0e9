#pragma once

#include "base/event.h"
#include "board/cells/board_entry_model.h"
#include "board/item_rules.h"

class BoardHaptics;
class BoardInputManagerModel;
class ItemSelectionModel;

// Hands a tap to those who may answer it: the first one selects an item, the second one uses it.
class BoardItemClickManager {
 public:
  BoardItemClickManager(BoardInputManagerModel& input, const ItemSelectionModel& selection,
                        const ItemRules& rules, BoardHaptics& haptics);

  void HandleClick(EntryRef entry);

 private:
  void Use(const EntryRef& entry);
  bool Ask(TapAnswer who, const EntryRef& entry) const;

  const ItemSelectionModel& selection_;
  const ItemRules& rules_;
  BoardHaptics& haptics_;
  Subscriptions subscriptions_;
};
