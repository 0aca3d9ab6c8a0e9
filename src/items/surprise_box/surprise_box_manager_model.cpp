/*
 * Runs the choice from a present on the board. TryOpen keeps the rewards that the catalog still
 * knows and remembers the item; Choose then sets an index into them, and UseSurpriseBox swaps the
 * item for that one reward. The item can leave its cell in between, so SurpriseBoxItem and Rewards
 * ask box_ again on each call.
 */
#include "items/surprise_box/surprise_box_manager_model.h"

#include "board/changes/board_actions.h"
#include "economy/rewards/existing_rewards.h"
#include "economy/rewards/reward_manager.h"
#include "items/surprise_box/surprise_box_settings.h"

bool SurpriseBoxManagerModel::TryOpen(BoardEntryModel& entry) {
  if (!entry.HasItem() || !entry.Item()->IsSurpriseBox() || !entry.Item()->IsFree()) return false;
  offer_ = ExistingRewards(entry.Item()->PersistentData().surpriseBoxItemData->rewards, catalog_);
  if (offer_.empty()) {
    OnInvalidInputTriggered.Raise(ToastNotificationType::NothingWaits);
    return false;
  }
  box_ = AskedItem(entry);
  chosen_.reset();
  OnSurpriseBoxOpened.Raise(entry);
  return true;
}

void SurpriseBoxManagerModel::ClearSelectionOfActualSurpriseBox() {
  box_ = {};
  chosen_.reset();
}

const BoardItemModel* SurpriseBoxManagerModel::SurpriseBoxItem() const {
  return box_.IsStillThere() ? box_.Entry()->Item() : nullptr;
}

std::vector<GenericRewardSettings> SurpriseBoxManagerModel::Rewards() const {
  return SurpriseBoxItem() ? offer_ : std::vector<GenericRewardSettings>();
}

bool SurpriseBoxManagerModel::CanUseSurpriseBox() const {
  // Rewards() is empty once the box is gone, so an old choice then fails here too.
  return chosen_ && *chosen_ >= 0 && *chosen_ < std::ssize(Rewards());
}

bool SurpriseBoxManagerModel::UseSurpriseBox() {
  if (!CanUseSurpriseBox()) return false;
  const GenericRewardSettings reward = Rewards()[*chosen_];
  if (!IsExistingReward(reward, catalog_)) return false;  // it has gone since he looked
  const EntryRef entry = box_.Entry();
  // The present goes before its reward is granted, so a listener that calls back in finds no box
  // to use twice.
  entry->ClearItem();
  rewards_.GrantReward(reward, false, RewardType::SurpriseBox, RewardSource::SurpriseBox);
  OnRewardCollected.Raise(reward);
  if (entry) actions_.ItemCollected(*entry);
  return true;
}
