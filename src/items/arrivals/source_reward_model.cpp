/*
 * Compares items from board changes with the configured generators and raises an event for one
 * that the saved set does not hold yet.
 */
#include "items/arrivals/source_reward_model.h"

#include <algorithm>

#include "board/cells/board_entry_model.h"

void SourceRewardModel::Initialize() {
  subscriptions_ += changes_.OnEntriesChanged.Subscribe(
      [this](const EntryChanges& changes) { HandleChanges(changes); });
}

void SourceRewardModel::HandleChanges(const EntryChanges& changes) {
  for (const auto& [entry, changeType] : changes) {
    if (changeType == EntryChangeType::RetrieveFromInventory) return;
    if (!entry || !entry->HasItem() || !entry->Item()->IsFree()) return;
    Evaluate(entry->Item()->Id());
  }
}

void SourceRewardModel::Evaluate(int itemId) {
  const auto settings = settings_.Value();
  const auto source = std::ranges::find(settings->items, itemId, &SourceRewardSettings::sourceId);
  // The id is added only if it is listed, and before the event is raised, so a change made by a
  // handler cannot present it twice.
  if (source == settings->items.end() || !data_.discoveredSources.Add(itemId)) return;
  OnNewSourceRewarded.Raise(*source);
}
