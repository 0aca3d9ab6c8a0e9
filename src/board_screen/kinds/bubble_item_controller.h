#pragma once

#include "board_screen/kinds/item_kind_controller.h"

// Hangs on a bubble the badges of the events that would give points for it.
class BubbleItemController : public ItemKindController {
 public:
  using ItemKindController::ItemKindController;

  void Enable() override;
};
