/*
 * Asks the rows that were added: a tap goes to the one row named, a drop to each in turn until one
 * says true. A missing row counts as false.
 */
#include "board/item_rules.h"

#include <algorithm>

bool ItemRules::AnswerTap(TapAnswer who, BoardEntryModel& entry) const {
  const auto row = taps_.find(who);
  return row != taps_.end() && row->second(entry);
}

bool ItemRules::AnswerDrop(BoardEntryModel& origin, BoardEntryModel& destination) const {
  return std::ranges::any_of(drops_,
                             [&](const auto& row) { return row.second(origin, destination); });
}

BoardEntryModel* ItemRules::TryCreateBubble(BoardEntryModel& merged) const {
  return bubbleMaker_ ? bubbleMaker_(merged) : nullptr;
}
