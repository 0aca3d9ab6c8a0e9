/*
 * Holds whether the super charge button and popup are active and raises an event when that
 * changes. Clicks either raise the charge or open the popup, and a newly unlocked level queues the
 * popup for a turn among other popups. A turn is kept until the popup closes.
 */
#include "board_screen/super_charge/super_charge_ui_model.h"

#include <utility>

#include "board/board.h"
#include "economy/energy/energy.h"
#include "ui/priority_trigger_manager.h"
#include "ui/toast_notification_type.h"

SuperChargeUIModel::SuperChargeUIModel(const IEnergyModel& energy, ISuperChargeModel& superCharge,
                                       const IBoardModel& board,
                                       IPriorityTriggerManager& popupQueue)
    : energy_(energy), superCharge_(superCharge), board_(board), popupQueue_(popupQueue) {}

void SuperChargeUIModel::Initialize() {
  // Steps made in the popup are announced once, when it closes.
  subscriptions_ += superCharge_.OnUpdated.Subscribe([this] {
    if (!isPopupActive_) superCharge_.HandleSelectedLevelChanged();
  });
  subscriptions_ +=
      superCharge_.OnLevelEnabled.Subscribe([this](int levelId) { HandleLevelEnabled(levelId); });
  subscriptions_ += trigger_.OnTriggered.Subscribe(
      [this](PriorityTurn turn) { HandlePriorityTriggered(std::move(turn)); });
}

void SuperChargeUIModel::TryEnable() {
  if (!superCharge_.IsEnabled()) return;
  SetButtonActive(true);
  // An unlock made while the board is open sets the flag but does not queue the popup; that
  // happens here, on the next call.
  if (anyLevelUnlocked_) popupQueue_.RegisterTrigger(trigger_);
}

void SuperChargeUIModel::Disable() {
  SetButtonActive(false);
  SetPopupActive(false);
}

void SuperChargeUIModel::HandleButtonInteraction() {
  // Infinite energy blocks the click with a toast before the popup or the charge is touched.
  if (!ValidateInteraction()) return;
  if (superCharge_.IsPopupLevelChoiceAvailable()) {
    SetPopupActive(true);
  } else {
    superCharge_.IncrementActiveBuff();
  }
}

void SuperChargeUIModel::HandlePopupLevelChoiceInteraction() {
  if (ValidateInteraction()) superCharge_.IncrementActiveBuff();
}

void SuperChargeUIModel::HandlePopupClosed() {
  turn_ = {};
  trigger_.RaiseOnFinished();  // the button may have opened the popup before its turn came
  // Reads and clears the unlock flag in one step. After unlock news no selection is announced;
  // after a level choice it is. The popup still counts as active here, so an update raised by this
  // call is not announced a second time.
  if (!std::exchange(anyLevelUnlocked_, false)) superCharge_.HandleSelectedLevelChanged();
  SetPopupActive(false);
}

bool SuperChargeUIModel::ValidateInteraction() const {
  if (!energy_.IsInfiniteEnergyActive()) return true;
  superCharge_.RaiseInvalidInputTriggered(ToastNotificationType::SuperChargeWithInfiniteEnergy);
  return false;
}

// The popup waits for the next time that the board opens.
void SuperChargeUIModel::HandleLevelEnabled(int levelId) {
  anyLevelUnlocked_ = true;
  OnLevelEnabled.Raise(levelId);
}

void SuperChargeUIModel::HandlePriorityTriggered(PriorityTurn turn) {
  // A turn that comes after the board has closed is not kept, and the unlock flag stays set for
  // the next opening.
  if (!board_.IsOpen()) return;
  turn_ = std::move(turn);
  SetPopupActive(true);
}

void SuperChargeUIModel::SetButtonActive(bool isActive) {
  // exchange stores the new value and returns the old one, so listeners already read the new
  // state. Setting true over true raises nothing.
  if (std::exchange(isButtonActive_, isActive) != isActive) OnButtonActiveStateChanged.Raise();
}

void SuperChargeUIModel::SetPopupActive(bool isActive) {
  if (std::exchange(isPopupActive_, isActive) != isActive) OnPopupActiveStateChanged.Raise();
}
