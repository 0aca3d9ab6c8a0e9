/*
 * Shows either the price or a spinner, and asks for frame updates while the spinner is up.
 */
#include "ui/view/widgets/iap_button_ui.h"

#include <cmath>

void IAPButtonUI::HandleInteractableStateChanged(bool isInteractable) {
  if (text_) text_->GetObject().SetActive(isInteractable);
  loadingIcon_->SetActive(!isInteractable);
  SetUpdating(!isInteractable);
}

void IAPButtonUI::Update() {
  constexpr float kDegreesPerFrame = 5;
  // fmod wraps the angle: 355 + 5 gives 0.
  loadingIcon_->angle = std::fmod(loadingIcon_->angle + kDegreesPerFrame, 360.0f);
}
