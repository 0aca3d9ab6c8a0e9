/*
 * Keeps a single dimmer directly behind the popup that was opened last. Enabling and disabling
 * change the list of popups, and RepositionOverlay then moves the dimmer behind the last of them
 * or, when none is left, hides it and takes it back to the manager's own object.
 */
#include "ui/view/black_overlay_manager.h"

#include <limits>

#include "base/scope.h"
#include "platform/engine/input/input.h"
#include "platform/engine/scene/stage.h"
#include "ui/closeable_ui_manager.h"
#include "ui/view/popup_ui.h"

void BlackOverlayManager::OnCreated() {
  Listen(overlay_->OnClick.Subscribe([this] {
    // Who taps on where he has opened a popup would only open it again.
    const bool tapsOn = Service<Input>().WasTappingBefore(overlay_->GetObject());
    if (closesOnTap_ && !tapsOn) Service<ICloseableUIManager>().Close();
  }));
}

void BlackOverlayManager::EnableOverlay(Object& popup, bool enableCloseButton) {
  closesOnTap_ = enableCloseButton;
  // Taken out before it is added, so a popup that opens again moves to the end and is listed once.
  std::erase(popups_, Ref<Object>(popup));
  popups_.emplace_back(popup);
  if (overlay_) Service<Input>().MarkNew(overlay_->GetObject());
  RepositionOverlay();
}

void BlackOverlayManager::DisableOverlay(Object& popup) {
  std::erase(popups_, Ref<Object>(popup));
  RepositionOverlay();
}

void BlackOverlayManager::RepositionOverlay() {
  // Clears out the popups that have been destroyed since, whose references are empty.
  std::erase(popups_, Ref<Object>());
  if (!overlay_) return;  // it has gone with the container in which it stood
  Object& overlay = overlay_->GetObject();
  const bool wasShown = overlay.IsActive();
  overlay.SetActive(!popups_.empty());
  if (popups_.empty() && wasShown) overlay.GetStage().FadeAway(overlay, kPopupFadeSeconds);
  if (!popups_.empty()) overlay.GetStage().ForgetFading(overlay);
  if (popups_.empty()) return overlay.SetParent(GetObject());

  Object& popup = *popups_.back();
  overlay.SetParent(*popup.Parent());
  overlay.SetLayer(popup.Layer());
  // To the end first, so that the dimmer no longer counts among the siblings before the popup.
  // With the dimmer at 0 and the popup at 2, the popup moves to 1, and the dimmer put at 1 stands
  // just behind it.
  overlay.SetSiblingIndex(std::numeric_limits<int>::max());
  overlay.SetSiblingIndex(popup.SiblingIndex());
}
