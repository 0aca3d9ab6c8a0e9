#include "ui/view/black_overlay_manager.h"

#include <limits>

#include "base/scope.h"
#include "platform/engine/scene/stage.h"
#include "ui/closeable_ui_manager.h"
#include "ui/view/popup_ui.h"

void BlackOverlayManager::OnCreated() {
  Listen(overlay_->OnClick.Subscribe([this] {
    if (closesOnTap_) Service<ICloseableUIManager>().Close();
  }));
}

void BlackOverlayManager::EnableOverlay(Object& popup, bool enableCloseButton) {
  closesOnTap_ = enableCloseButton;
  std::erase(popups_, Ref<Object>(popup));
  popups_.emplace_back(popup);
  RepositionOverlay();
}

void BlackOverlayManager::DisableOverlay(Object& popup) {
  std::erase(popups_, Ref<Object>(popup));
  RepositionOverlay();
}

void BlackOverlayManager::RepositionOverlay() {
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
  overlay.SetSiblingIndex(std::numeric_limits<int>::max());
  overlay.SetSiblingIndex(popup.SiblingIndex());
}
