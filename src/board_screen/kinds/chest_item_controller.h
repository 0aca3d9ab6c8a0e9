#pragma once

#include "board_screen/kinds/item_kind_controller.h"

// Luggage: locked, opening with a dial, and open with another picture and a glow.
class ChestItemController : public ItemKindController {
 public:
  using ItemKindController::ItemKindController;

  void Enable() override;
  void SyncView() override;

 private:
  void ShowTimer();
  void HandleChestOpened();
  void EndOpeningAnimation();

  bool isWaitingForOpeningAnimation_ = false;
  Subscriptions opening_;
};
