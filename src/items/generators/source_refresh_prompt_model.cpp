/*
 * Counts repeated selections of the same empty generator and raises the prompt when the finger
 * lifts from it. CountTap keeps the cell and the number of repeats; HandleLifted compares them
 * with the configured count, after a click or at the end of a drag.
 */
#include "items/generators/source_refresh_prompt_model.h"

#include <optional>

#include "board/input/board_input_manager_model.h"
#include "board/input/item_selection_model.h"
#include "items/generators/manual_source_item_model.h"
#include "items/generators/source_refresh_settings.h"
#include "items/item_parts.h"

SourceRefreshPromptModel::SourceRefreshPromptModel(const ItemSelectionModel& selection,
                                                   const BoardInputManagerModel& input,
                                                   const ISettings<SourceRefreshSettings>& settings)
    : settings_(settings) {
  subscriptions_ +=
      selection.OnEntrySelected.Subscribe([this](const EntryRef& entry) { CountTap(entry); });
  subscriptions_ += input.OnClick.Subscribe([this](const EntryRef& entry) { HandleLifted(entry); });
  subscriptions_ +=
      input.OnDragEnd.Subscribe([this](const DragEnd& drop) { HandleLifted(drop.end); });
}

void SourceRefreshPromptModel::CountTap(const EntryRef& entry) {
  if (!entry || !settings_->showRefreshPopupClickCount) return;
  const auto* source = PartOn<ManualSourceItemModel>(*entry);
  if (!source || source->CurrentItemCharges() != 0) {
    // Forgetting the cell is enough: HandleLifted then matches nothing, and the next empty
    // generator starts at 0.
    tapped_ = {};
    return;
  }
  // The first tap counts as 0, so a setting of 2 needs three taps.
  repeats_ = entry == tapped_ ? repeats_ + 1 : 0;
  tapped_ = entry;
}

void SourceRefreshPromptModel::HandleLifted(const EntryRef& entry) {
  const std::optional<int> needed = settings_->showRefreshPopupClickCount;
  // A drag that ends on another cell fails the match with tapped_ and prompts nothing.
  if (!needed || repeats_ < *needed || !entry || entry != tapped_ || !entry->HasItem()) return;
  OnSourceRefreshPrompt.Raise(entry->Item());
}
