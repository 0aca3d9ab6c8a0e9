/*
 * Holds together what the bottom bar needs: the model that says what is open, the view that shows
 * it, and its own controllers for the board button and the looks button. The reward box and the
 * controller of its button are only referred to and must outlive it.
 */
#pragma once

#include "hud/bottom_bar_model.h"
#include "hud/view/bottom_bar/open_board_button_ui_controller.h"
#include "hud/view/bottom_bar/restoration_selection_ui_controller.h"
#include "hud/view/bottom_bar_view.h"

class RewardInventoryController;

// Swaps the buttons of the map for those of the board, and back.
class BottomBarController {
 public:
  BottomBarController(IBottomBarModel& model, BottomBarView& view,
                      RestorationSelectionUIButton& looksButton, PersistentUIAnimation& bars,
                      const RewardInventoryModel& rewardBox,
                      RewardInventoryController& rewardBoxButton, const IBoardModel& board);

  void Initialize();
  void SetAllButtonsInteractable(bool isInteractable);

 private:
  void HandleBottomBarStateChanged(BottomBarChangeOrigin origin, bool isOpen);
  void KeepRoomFor(const BaseHUDButtonModel& button, Object& slot);

  IBottomBarModel& model_;
  Ref<BottomBarView> view_;
  const RewardInventoryModel& rewardBox_;
  RewardInventoryController& rewardBoxButton_;
  OpenBoardButtonUIController boardButton_;
  RestorationSelectionUIController looksButton_;
  // Declared last and so destroyed first, before the button controllers that the handlers use.
  Subscriptions subscriptions_;
};
