#pragma once

#include <vector>

#include "platform/engine/input/touch_dimmer.h"
#include "platform/engine/motion/clip_player.h"
#include "platform/engine/scene/view.h"

// The one dimmer behind the overlaid popup that was opened last. A tap on it is the back key.
class BlackOverlayManager : public View {
 public:
  using View::View;

  void EnableOverlay(Object& popup, bool enableCloseButton);
  void DisableOverlay(Object& popup);
  void AnimateFadeIn() { animation_->Play("PopupOpenFadeIn"); }

  bool CloseButtonInteractable() const { return closesOnTap_; }
  void SetCloseButtonInteractable(bool isInteractable) { closesOnTap_ = isInteractable; }

  void OnCreated() override;

 private:
  void RepositionOverlay();

  Part<Dimmer> overlay_{*this, "overlay"};
  Part<ClipPlayer> animation_{*this, "overlay"};
  std::vector<Ref<Object>> popups_;
  bool closesOnTap_ = false;
};
