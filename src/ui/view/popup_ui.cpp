/*
 * Runs a popup from opening to closing. The subclasses' Open goes through Show, which activates
 * the object, brings an animated popup to the front and starts its sound and opening animation.
 * LateUpdate then moves the window once if it has to step aside. Closing clears the open state and
 * tells the listeners before it gives up the turn in the queue.
 */
#include "ui/view/popup_ui.h"

#include <limits>
#include <utility>

#include "base/log.h"
#include "base/scope.h"
#include "platform/engine/input/input.h"
#include "platform/engine/scene/stage.h"
#include "platform/engine/scene/templates.h"
#include "sound/sound_effects_model.h"
#include "ui/view/black_overlay_manager.h"
#include "ui/view/step_aside.h"

void PopupUI::Read(const Attributes& attributes) {
  hasSounds_ = attributes.Flag("sounds", true);
  stepsAside_ = attributes.Flag("stepsAside");
}

void PopupUI::SetCloseButtonActive(bool isActive) {
  if (closeButton_) closeButton_->GetObject().SetActive(isActive);
}

void PopupUI::Open(UIHold turn) {
  Open();
  // If Open left the popup closed, the turn isn't stored and ends with this parameter.
  if (turn && IsOpen()) turn_ = std::move(turn);
}

bool PopupUI::Show() {
  // Both must hold: the flag from an earlier Show, and the popup still being open.
  const bool wasOpen = std::exchange(isOpen_, true) && IsOpen();
  GetObject().SetActive(true);
  if (animation_) GetObject().SetSiblingIndex(std::numeric_limits<int>::max());
  // SetActive can run code that closes the popup again; then there is no sound and no animation.
  if (wasOpen || !IsOpen()) return false;

  auto* sounds = GetObject().GetScope().TryGet<ISoundEffectsModel>();
  if (sounds && hasSounds_) sounds->PlayPopup();
  StartCoroutine(PlayOpening(this));
  if (stepsAside_) SetUpdating(true);
  return true;
}

// Only now all that it shows stands there.
void PopupUI::LateUpdate() {
  if (!stepsAside_) return;
  StepAside();
  SetUpdating(false);
}

// A lesson points at its buttons, and has blocked what lay there before.
void PopupUI::StepAside() {
  const auto& input = Service<Input>();
  // Takes back the last step first, so that steps don't add up: after a step of 40 the window
  // returns to its template place before the next is measured.
  window_->at.y -= std::exchange(step_, 0);
  if (input.blockers.IsBlocking()) return;
  step_ = StepAsideOf(*window_, input.LastTap());
  window_->at.y += step_;
}

Routine PopupUI::PlayOpening(Ref<PopupUI> self) {
  if (self->animation_) co_await self->animation_->Play("PopupOpen");
  self->OnOpenAnimationFinished.Raise();
}

void PopupUI::OnEnabled() {
  GetStage().ForgetFading(GetObject());
  CloseableUI::OnEnabled();
}

void PopupUI::OnDisabled() {
  // Fades only while the parent is still shown, not when a whole branch is hidden.
  if (animation_ && GetObject().Parent()->IsActiveInHierarchy()) {
    GetStage().FadeAway(GetObject(), kPopupFadeSeconds);
  }
}

void PopupUI::OnClosed() {
  isOpen_ = false;  // before anybody hears of it: he may open it again
  auto* sounds = GetObject().GetScope().TryGet<ISoundEffectsModel>();
  if (sounds && hasSounds_) sounds->PlayPopupClose();
  CloseableUI::OnClosed();
  // A listener may have opened it again; then it keeps its turn.
  if (!IsOpen()) turn_ = {};
}

void AnimatedCloseableUI::Open() {
  if (Show() && !IsAnimated()) LogError("No animation found on {}", GetObject().name);
  if (dimmer_) Service<Input>().MarkNew(dimmer_->GetObject());
}

void AnimatedCloseableUI::Read(const Attributes& attributes) {
  PopupUI::Read(attributes);
  if (!attributes.Flag("overlayClose")) return;
  Listen(dimmer_->OnClick.Subscribe([this] {
    // Open marks the dimmer as new, so a tap already under way by then doesn't close the popup.
    if (!Service<Input>().WasTappingBefore(dimmer_->GetObject())) Close();
  }));
}

void OverlayedCloseableUI::Read(const Attributes& attributes) {
  PopupUI::Read(attributes);
  enableOverlayClose_ = attributes.Flag("overlayClose", enableOverlayClose_);
}

void OverlayedCloseableUI::Open(bool enableOverlayClose) {
  const bool isNew = Show();
  if (!IsOpen() || !IsAnimated()) return;
  overlay_ = GetObject().GetScope().TryGet<BlackOverlayManager>();
  if (!overlay_) return;
  overlay_->EnableOverlay(GetObject(), enableOverlayClose);
  // Opening it again while it is open updates the overlay's setting but doesn't repeat the fade.
  if (isNew) overlay_->AnimateFadeIn();
}

void OverlayedCloseableUI::OnClosed() {
  // Before the base class tells the listeners, since one that reopens the popup enables the
  // overlay anew.
  if (overlay_) overlay_->DisableOverlay(GetObject());
  PopupUI::OnClosed();
}
