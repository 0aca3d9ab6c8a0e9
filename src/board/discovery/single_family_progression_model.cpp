/*
 * Counts the unlocked items of one family against the catalog, raising progress for each new one
 * and completion once the family is full.
 */
#include "board/discovery/single_family_progression_model.h"

#include "board/discovery/item_discovery_tracker.h"
#include "catalog/board_item_settings_provider.h"
#include "options/game_global_settings.h"

void SingleFamilyProgressionModel::StartTrackingFamily(int familyId) {
  familyId_ = familyId;
  familyItems_.clear();
  for (const auto& [id, item] : catalog_.Items()) {
    if (item->CategoryId() == familyId) familyItems_.push_back(id);
  }
  // Items unlocked before tracking began count too, but raise no progress.
  unlockedItems_.clear();
  for (const int id : discovery_.UnlockedItemIds()) {
    if (IsTracked(id)) unlockedItems_.push_back(id);
  }
  unlocks_ = discovery_.OnItemUnlocked.Subscribe([this](int id) { HandleUnlocked(id); });
}

bool SingleFamilyProgressionModel::IsTracked(int itemId) const {
  return GameGlobalSettings::ItemSettings::GetItemFamily(itemId) == familyId_;
}

void SingleFamilyProgressionModel::HandleUnlocked(int itemId) {
  if (!IsTracked(itemId)) return;
  const Ref<SingleFamilyProgressionModel> self = this;  // its event may end with this item
  unlockedItems_.push_back(itemId);
  OnFamilyProgress.Raise(itemId);
  // The listener just called may have destroyed this model, so self is tested before a member is
  // read.
  if (self && IsComplete()) OnFamilyComplete.Raise();
}
