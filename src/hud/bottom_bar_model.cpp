/*
 * Decides which buttons of the bottom bar are shown and which can be pressed. The state is a few
 * flags: whether the board is open, whether its button leads back to the map, and whether the bar
 * is interactable. Changes of unlocks or the storage lesson run ApplyAgain, which works the
 * buttons out anew from these flags. The unlocks, lessons and reward inventory belong to a map and
 * are replaced through the Update methods.
 */
#include "hud/bottom_bar_model.h"

#include <algorithm>

#include "economy/unlocks/feature_unlocks.h"
#include "progress/tutorial_step_state_provider.h"

BottomBarModel::BottomBarModel(OpenQuestsModel& quests, OpenStorageInventoryModel& storage,
                               OpenShopModel& shop, OpenBoardModel& board,
                               RestorationSelectionUIModel& looks)
    : quests_(quests), storage_(storage), shop_(shop), board_(board), looks_(looks) {}

void BottomBarModel::Initialize() {
  isBoardOpen_ = false;
  ApplyAgain();
}

void BottomBarModel::SetInteractable(bool isInteractable) {
  isInteractable_ = isInteractable;
  quests_.SetInteractable(isInteractable);
  looks_.SetInteractable(isInteractable);
  if (rewardInventory_) rewardInventory_->SetInteractable(isInteractable);
  shop_.SetInteractable(isInteractable);
  board_.SetInteractable(isInteractable);
  // Storage stays unpressable until the player knows it, even when the rest of the bar is enabled.
  storage_.SetInteractable(isInteractable && KnowsStorage());
}

void BottomBarModel::SetBoardClosedState() {
  // Set before the state is applied, which reads it: a button hidden on the open board comes back
  // on closing.
  leadsToMap_ = true;
  ApplyBoardState(false);
}

void BottomBarModel::SetBoardButtonActive(bool isActive) {
  leadsToMap_ = isActive;
  board_.SetActive(isActive);
}

void BottomBarModel::SetQuestDetailsState(bool isOpen) {
  // On an open board the quest details change nothing, neither buttons nor listeners.
  if (isBoardOpen_) return;
  quests_.SetActive(!isOpen);
  shop_.SetActive(!isOpen && IsShopEnabled());
  board_.SetActive(!isOpen);
  OnBottomBarStateChanged.Raise(BottomBarChangeOrigin::Quest, !isOpen);
}

void BottomBarModel::SetButtonsInteractableDynamic(
    bool isInteractable, const std::vector<const BaseHUDButtonModel*>& leftOut) {
  // The reward inventory is not among these, and storage is switched without asking whether it is
  // known. isInteractable_ is left alone, so the next ApplyAgain overrides what is set here.
  BaseHUDButtonModel* const buttons[] = {&quests_, &board_, &shop_, &storage_, &looks_};
  for (BaseHUDButtonModel* button : buttons) {
    if (std::ranges::count(leftOut, button) == 0) button->SetInteractable(isInteractable);
  }
}

void BottomBarModel::UpdateRewardInventory(BaseHUDButtonModel& rewardInventory) {
  rewardInventory_ = rewardInventory;
}

void BottomBarModel::UpdateFeatureUnlock(const IFeatureUnlockModel& unlocks) {
  featureUnlock_ = unlocks;
  looks_.UpdateFeatureUnlock(unlocks);
  shop_.UpdateFeatureUnlock(unlocks);
  // Assigning replaces the subscription to the last map's unlocks.
  unlockChanges_ = unlocks.OnFeatureUnlockChanged.Subscribe([this] { ApplyAgain(); });
}

void BottomBarModel::UpdateTutorialModel(const ITutorialStepStateProvider& lessons) {
  lessons_ = lessons;
  finishedLessons_ = lessons.OnStepCompleted.Subscribe([this](TutorialStepId step) {
    if (step == TutorialStepId::Storage) ApplyAgain();
  });
}

void BottomBarModel::ApplyBoardState(bool isBoardOpen) {
  isBoardOpen_ = isBoardOpen;
  quests_.SetActive(true);
  storage_.SetActive(isBoardOpen && IsStorageEnabled());
  if (rewardInventory_) rewardInventory_->SetActive(isBoardOpen);
  shop_.SetActive(IsShopEnabled());
  board_.SetActive(leadsToMap_);
  OnBottomBarStateChanged.Raise(BottomBarChangeOrigin::Board, isBoardOpen);
}

void BottomBarModel::ApplyAgain() {
  // Listeners hear the board state again here, even when it is the same.
  ApplyBoardState(isBoardOpen_);
  SetInteractable(isInteractable_);
}

// He has had its lesson, or has come so far that he gets it without one.
bool BottomBarModel::KnowsStorage() const {
  return (lessons_ && lessons_->IsStepComplete(TutorialStepId::Storage)) ||
         (featureUnlock_ && featureUnlock_->IsInventoryForceUnlockEnabled());
}

bool BottomBarModel::IsStorageEnabled() const {
  // Knowing storage is not enough: the board being played must also offer it.
  return KnowsStorage() && featureUnlock_ &&
         featureUnlock_->IsBoardFeatureEnabled(BoardFeature::StorageInventory);
}

bool BottomBarModel::IsShopEnabled() const {
  if (!featureUnlock_) return false;
  // One enabled section is enough to show the shop; without unlocks it stays hidden.
  for (const auto& [section, isEnabled] : featureUnlock_->ShopSectionsEnabled()) {
    if (isEnabled) return true;
  }
  return false;
}
