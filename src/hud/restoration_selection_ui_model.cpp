/*
 * Shows and hides the selections along with the button, and tells once when OnReDoEnable is due.
 * Open and Close set the visibility before the base button reacts.
 */
#include "hud/restoration_selection_ui_model.h"

#include "economy/unlocks/feature_unlocks.h"

void RestorationSelectionUIModel::Open() {
  ShowSelections(true);
  BaseHUDButtonModel::Open();
}

void RestorationSelectionUIModel::Close() {
  ShowSelections(false);
  BaseHUDButtonModel::Close();
}

void RestorationSelectionUIModel::UpdateFeatureUnlock(const IFeatureUnlockModel& unlocks) {
  unlockChanges_ =
      unlocks.OnFeatureUnlockChanged.Subscribe([this, &unlocks] { EvaluateUnlock(unlocks); });
  // The event tells only of later changes, so what is unlocked already is picked up here.
  EvaluateUnlock(unlocks);
}

void RestorationSelectionUIModel::ShowSelections(bool isVisible) {
  visibleSelections_ = isVisible;
  OnSelectionToggle.Raise(isVisible);
}

void RestorationSelectionUIModel::EvaluateUnlock(const IFeatureUnlockModel& unlocks) {
  // The flag is never reset, so later maps and changes raise nothing more.
  if (isReDoUnlocked_ || !unlocks.IsRestorationCustomizationEnabled()) return;
  isReDoUnlocked_ = true;
  OnReDoEnable.Raise();
}
