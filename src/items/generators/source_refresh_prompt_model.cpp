#include "items/generators/source_refresh_prompt_model.h"

#include <optional>

#include "board/input/item_selection_model.h"
#include "items/generators/manual_source_item_model.h"
#include "items/generators/source_refresh_settings.h"
#include "items/item_parts.h"

SourceRefreshPromptModel::SourceRefreshPromptModel(const ItemSelectionModel& selection,
                                                   const ISettings<SourceRefreshSettings>& settings)
    : settings_(settings) {
  subscriptions_ +=
      selection.OnEntrySelected.Subscribe([this](const EntryRef& entry) { HandleSelected(entry); });
}

void SourceRefreshPromptModel::HandleSelected(const EntryRef& entry) {
  const std::optional<int> needed = settings_->showRefreshPopupClickCount;
  if (!entry || !needed) return;
  const auto* source = PartOn<ManualSourceItemModel>(*entry);
  if (!source || source->CurrentItemCharges() != 0) {
    tapped_ = {};
    return;
  }
  repeats_ = entry == tapped_ ? repeats_ + 1 : 0;
  tapped_ = entry;
  if (repeats_ >= *needed) OnSourceRefreshPrompt.Raise(entry->Item());
}
