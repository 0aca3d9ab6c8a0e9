#pragma once

#include "board_screen/kinds/item_kind_controller.h"

// An obstacle: the dust that is left on it, and a cloud at each sweep. It breaks when that was
// seen.
class ObstacleItemController : public ItemKindController {
 public:
  using ItemKindController::ItemKindController;

  void Enable() override;
  void SyncView() override;
  void Disable() override;

 private:
  void HandleStagesAdvanced();
  void TryBreak();  // may end this controller

  Subscription transition_;
};
