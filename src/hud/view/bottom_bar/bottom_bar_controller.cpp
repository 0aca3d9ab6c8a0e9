/*
 * Runs the bottom bar on the screen. Initialize starts the controllers of the board button and the
 * looks button, ties two slots to the buttons they hold, and then follows OnBottomBarStateChanged
 * to swap the bar between map and board.
 */
#include "hud/view/bottom_bar/bottom_bar_controller.h"

#include "board/reward_box/reward_inventory_model.h"
#include "hud/view/bottom_bar/reward_inventory_controller.h"

BottomBarController::BottomBarController(IBottomBarModel& model, BottomBarView& view,
                                         RestorationSelectionUIButton& looksButton,
                                         PersistentUIAnimation& bars,
                                         const RewardInventoryModel& rewardBox,
                                         RewardInventoryController& rewardBoxButton,
                                         const IBoardModel& board)
    : model_(model),
      view_(view),
      rewardBox_(rewardBox),
      rewardBoxButton_(rewardBoxButton),
      boardButton_(model.OpenBoard(), view.BoardButton(), rewardBox, board),
      looksButton_(model.RestorationSelection(), looksButton, bars) {}

void BottomBarController::Initialize() {
  boardButton_.Initialize();
  looksButton_.Initialize();
  KeepRoomFor(model_.OpenShop(), view_->ShopSlot());
  KeepRoomFor(model_.RestorationSelection(), view_->LooksSlot());
  subscriptions_ +=
      model_.OnBottomBarStateChanged.Subscribe([this](BottomBarChangeOrigin origin, bool isOpen) {
        HandleBottomBarStateChanged(origin, isOpen);
      });
  // The event tells only of changes, so the first state is set by hand, as a closed board.
  HandleBottomBarStateChanged(BottomBarChangeOrigin::Board, false);
}

// The reward box is switched by its model alone.
void BottomBarController::SetAllButtonsInteractable(bool isInteractable) {
  for (BaseHUDButton* button : view_->GetObject().Collect<BaseHUDButton>()) {
    // Compared by address, so that just this one button is left out.
    if (button != &view_->RewardInventory()) button->SetInteractable(isInteractable);
  }
}

void BottomBarController::HandleBottomBarStateChanged(BottomBarChangeOrigin origin, bool isOpen) {
  if (origin == BottomBarChangeOrigin::Board) {
    view_->ToggleOpenBoard(isOpen);
    view_->BoardButton().SetButtonVisual(isOpen);
    // SyncNotification does nothing while the board is open. What changed in the reward box
    // meanwhile is caught up here.
    if (!isOpen) boardButton_.SyncNotification();
  }
  // Done for every origin, not for the board's alone.
  rewardBox_.IsActive() ? rewardBoxButton_.Enable() : rewardBoxButton_.Disable();
}

// The others move up where a button is absent.
void BottomBarController::KeepRoomFor(const BaseHUDButtonModel& button, Object& slot) {
  // A slot without children stays hidden even if its button is active, since it would leave a gap.
  // The button is captured by reference and must outlive the subscription.
  const auto show = [&button, place = Ref<Object>(slot)] {
    place->SetActive(button.IsActive() && !place->Children().empty());
  };
  subscriptions_ += button.OnActiveStateChanged.Subscribe(show);
  // Sets the slot right now, without waiting for the first change.
  show();
}
