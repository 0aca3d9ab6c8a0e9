/*
 * Marks the board's button while the reward box holds something. The mark is brought up to date at
 * the start, at each change of the box and whenever SyncNotification is called from outside.
 */
#include "hud/view/bottom_bar/open_board_button_ui_controller.h"

#include "board/board.h"
#include "board/reward_box/reward_inventory_model.h"

OpenBoardButtonUIController::OpenBoardButtonUIController(OpenBoardModel& model,
                                                         OpenBoardButton& view,
                                                         const RewardInventoryModel& rewardBox,
                                                         const IBoardModel& board)
    : BaseHUDButtonController(model, view), view_(view), rewardBox_(rewardBox), board_(board) {}

void OpenBoardButtonUIController::Initialize() {
  BaseHUDButtonController::Initialize();
  rewardChanges_ = rewardBox_.OnInventoryChanged.Subscribe([this] { SyncNotification(); });
  SyncNotification();
}

void OpenBoardButtonUIController::SyncNotification() {
  // With the board open the mark stays as it was, so whoever closes the board must call this again
  // afterwards.
  if (board_.IsOpen()) return;
  view_->SetNotificationActive(rewardBox_.HasItems());
  // Plays at each call that finds items, even if the mark was already there.
  if (rewardBox_.HasItems()) view_->PlayNotificationAnimation();
}
