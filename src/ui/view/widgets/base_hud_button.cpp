/*
 * Joins a button to its model in both directions: a press travels through OnClick to the
 * controller and becomes a Toggle, and the model's change events write its state back to the view.
 * The constructors only store what they get, so Initialize has to be called before anything is
 * connected.
 */
#include "ui/view/widgets/base_hud_button.h"

#include "ui/hud_button_model.h"

void BaseHUDButton::OnCreated() {
  button_->SetDims(true);
  Listen(button_->OnClick.Subscribe([this] { OnClick.Raise(); }));
}

void BaseHUDButton::SetNotificationActive(bool isActive) {
  if (notification_) notification_->SetActive(isActive);
}

void BaseHUDButton::SetBounceAnimationActive(bool isActive) {
  if (!animation_) return;
  animation_->Play("BottomBarIconBounce");  // shows its first pose at once
  if (!isActive) animation_->Stop();
}

void BaseHUDButtonController::Initialize() {
  modelChanges_ += openButton_.OnActiveStateChanged.Subscribe([this] { ShowActive(); });
  modelChanges_ += openButton_.OnInteractableStateChanged.Subscribe([this] { ShowInteractable(); });
  if (button_) SetupView(*button_);
}

void BaseHUDButtonController::SetupView(BaseHUDButton& view) {
  button_ = view;
  click_ = view.OnClick.Subscribe([this] { OnClickHandler(); });
  // The events tell only of changes, so a view that has just come is given the present state here.
  ShowActive();
  ShowInteractable();
}

void BaseHUDButtonController::OnClickHandler() { openButton_.Toggle(); }

void BaseHUDButtonController::ShowActive() {
  // The model may change before SetupView has brought a view.
  if (button_) button_->GetObject().SetActive(openButton_.IsActive());
}

void BaseHUDButtonController::ShowInteractable() {
  if (button_) button_->SetInteractable(openButton_.IsInteractable());
}
