#pragma once

#include "board_screen/kinds/item_kind_controller.h"

class BaseSourceItemModel;
class ManualSourceItemModel;

// A generator: it glows while it can drop, and shows a dial while it fills up or is held. One that
// is tapped for energy wears a badge; one that costs nothing has a glow of its own.
class SourceItemController : public ItemKindController {
 public:
  SourceItemController(BoardEntryVisualController& cell, BoardItemModel& item);

  void Enable() override;
  void SyncView() override;

 private:
  void ShowTimer(float shareLeft);
  void ShowEnergyIcon();
  void HandleRechargeTriggered();

  Ref<BaseSourceItemModel> source_;
  Ref<ManualSourceItemModel> manual_;  // empty for one that drops by itself
};
