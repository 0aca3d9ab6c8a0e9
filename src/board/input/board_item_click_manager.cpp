/*
 * Passes a click on to the rules of the items. It relies on the selection being updated before
 * OnClick is raised: if the selected cell has just changed, only the obstacles are asked, and
 * otherwise a free item outside a locked region is used.
 */
#include "board/input/board_item_click_manager.h"

#include "board/board_haptics.h"
#include "board/input/board_input_manager_model.h"
#include "board/input/item_selection_model.h"

BoardItemClickManager::BoardItemClickManager(BoardInputManagerModel& input,
                                             const ItemSelectionModel& selection,
                                             const ItemRules& rules, BoardHaptics& haptics)
    : selection_(selection), rules_(rules), haptics_(haptics) {
  subscriptions_ += input.OnClick.Subscribe([this](const EntryRef& entry) { HandleClick(entry); });
}

void BoardItemClickManager::HandleClick(EntryRef entry) {
  if (!entry || !entry->HasItem()) return;
  if (selection_.SelectedEntry() != selection_.PreviousSelectedEntry()) {
    haptics_.Select();
    Ask(TapAnswer::Obstacle, entry);
    return;
  }
  if (entry->Item()->IsFree() && !entry->Item()->IsRegionLocked()) Use(entry);
}

void BoardItemClickManager::Use(const EntryRef& entry) {
  // What a used-up generator or obstacle leaves on its cell has not been tapped.
  const Ref<BoardItemModel> tapped = entry->Item();
  const auto ask = [&](TapAnswer who) { return tapped && Ask(who, entry); };

  if (ask(TapAnswer::SurpriseBox)) return;
  // The answers of the chest and the obstacle are not looked at, so the later kinds are asked even
  // after a yes.
  ask(TapAnswer::Chest);
  ask(TapAnswer::Obstacle);
  // A source that takes the tap keeps the order from being asked, but the backpack and the
  // collectible still get their turn.
  if (ask(TapAnswer::Source)) {
    haptics_.Generate();
  } else if (ask(TapAnswer::Order)) {
    return;
  }
  ask(TapAnswer::Backpack);
  ask(TapAnswer::Collectible);
}

bool BoardItemClickManager::Ask(TapAnswer who, const EntryRef& entry) const {
  return entry && entry->HasItem() && rules_.AnswerTap(who, *entry);
}
