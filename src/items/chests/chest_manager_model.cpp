/*
 * Lets one chest open at a time and passes its progress on. TryOpen starts the wait, Watch
 * forwards ticks and openings as they happen, and LoadBoard announces those that opened while the
 * game was closed, so the board must be filled before it runs.
 */
#include "items/chests/chest_manager_model.h"

#include <algorithm>

#include "items/item_parts.h"
#include "items/storage/storage_inventory_model.h"
#include "ui/toast_notification_type.h"

void ChestManagerModel::Watch(ChestModel& chest) {
  chest.Keep(chest.OnOpenTimerValueChange.Subscribe(
      [this, &chest](TimeSpan left) { OnOpenTimerValueChange.Raise(chest, left); }));
  chest.Keep(chest.OnChestOpened.Subscribe([this, &chest] {
    // Chests that opened while the game was closed are left to LoadBoard, or they could be
    // announced twice.
    const bool hasOpenedNow = !chest.IsAlwaysOpen() && !chest.OpenedWhileAppWasClosed();
    if (hasOpenedNow && grid_.FindItem(chest.Item().UniqueId())) OnChestOpened.Raise();
  }));
}

void ChestManagerModel::LoadBoard() {
  for (const Ref<ChestModel>& chest : PartsOn<ChestModel>(grid_)) {
    if (chest && chest->OpenedWhileAppWasClosed()) OnChestOpened.Raise();
  }
}

EntryList ChestManagerModel::Chests(bool areOpen) const {
  EntryList entries;
  for (BoardEntryModel& entry : grid_) {
    const ChestModel* chest = PartOn<ChestModel>(entry);
    if (chest && chest->IsOpen() == areOpen) entries.push_back(&entry);
  }
  return entries;
}

ChestModel* ChestManagerModel::CurrentOpeningChestOnBoard() const {
  for (const BoardEntryModel& entry : grid_) {
    ChestModel* chest = PartOn<ChestModel>(entry);
    if (chest && chest->IsOpening()) return chest;
  }
  return nullptr;
}

bool ChestManagerModel::IsOpeningChest() const {
  // A chest in the storage is not on the grid, so its saved state is read instead; it blocks the
  // others all the same.
  return CurrentOpeningChestOnBoard() ||
         std::ranges::count(storage_.Items(), ChestState::Opening,
                            &PersistentBoardItemData::currentChestState) > 0;
}

bool ChestManagerModel::TryOpen(BoardItemModel& item) {
  const Ref<ChestModel> chest = item.Part<ChestModel>();
  // These refusals raise no message, unlike the one for a wait that is already running.
  if (!chest || chest->IsOpen() || !item.IsFree()) return false;
  if (IsOpeningChest()) {
    // The message depends on whether the chest asked for is itself the one opening or is held up
    // by another.
    OnInvalidInputTriggered.Raise(chest->IsOpening() ? ToastNotificationType::ChestOpening
                                                     : ToastNotificationType::ChestLocked);
    return false;
  }
  chest->Open();
  OnChestStartOpening.Raise(chest);
  return true;
}
