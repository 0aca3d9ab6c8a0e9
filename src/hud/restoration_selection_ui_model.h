#pragma once

#include "ui/hud_button_model.h"

class IFeatureUnlockModel;

// The button with which the player goes about changing the looks of his places.
class RestorationSelectionUIModel : public BaseHUDButtonModel {
 public:
  bool VisibleSelections() const { return visibleSelections_; }
  bool IsReDoUnlocked() const { return isReDoUnlocked_; }

  void ChangeSelectionVisibility() { ShowSelections(!visibleSelections_); }
  void Open() override;
  void Close() override;
  void UpdateFeatureUnlock(const IFeatureUnlockModel& unlocks);  // of each map

  Event<bool> OnSelectionToggle;
  Event<> OnReDoEnable;

 private:
  void ShowSelections(bool isVisible);
  void EvaluateUnlock(const IFeatureUnlockModel& unlocks);

  bool visibleSelections_ = false;
  bool isReDoUnlocked_ = false;
  Subscription unlockChanges_;
};
