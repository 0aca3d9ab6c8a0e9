/*
 * Keeps the mark on the storage button up to date: when the order items of the storage change, the
 * controller asks the storage anew whether it has any and hands the answer to the view.
 */
#include "hud/view/bottom_bar/open_inventory_button.h"

#include "items/storage/storage_inventory_model.h"
#include "ui/hud_button_model.h"

void OpenInventoryButton::SetNotificationActive(bool isActive) {
  check_->GetObject().SetActive(isActive);
  // Played only once its object is on. A further call with true plays the clip again, even if the
  // mark was showing already.
  if (isActive) check_->Play();
}

OpenInventoryButtonUIController::OpenInventoryButtonUIController(
    OpenStorageInventoryModel& model, OpenInventoryButton& view,
    const IStorageInventoryModel& storage)
    : BaseHUDButtonController(model, view), view_(view), storage_(storage) {}

void OpenInventoryButtonUIController::Initialize() {
  BaseHUDButtonController::Initialize();
  subscriptions_ += storage_.OnOrderItemsUpdated.Subscribe([this] { ShowNotification(); });
  // The event tells only of later changes, so the state at the start is read here once.
  ShowNotification();
}

void OpenInventoryButtonUIController::ShowNotification() {
  if (view_) view_->SetNotificationActive(storage_.HasOrderItems());
}
