#pragma once

#include <utility>

#include "platform/engine/input/touch_dimmer.h"
#include "platform/engine/motion/clip_player.h"
#include "ui/ui_hold.h"
#include "ui/view/close_button.h"
#include "ui/view/closeable_ui.h"

class BlackOverlayManager;

inline constexpr float kPopupFadeSeconds = 0.15f;

// What all popups share. Opening brings it to the front of its container, plays "PopupOpen" of the
// `animation` on its root and the popup sound; closing plays the closing sound. One with sounds of
// its own says sounds="no". One that asks a price says stepsAside="yes": its "window" never opens
// with a button where the last tap was.
class PopupUI : public CloseableUI {
 public:
  using CloseableUI::CloseableUI;

  virtual void Open() = 0;
  void Open(UIHold turn);  // unasked: its turn in the popup queue lasts until it has closed
  UIHold TakeTurn() { return std::move(turn_); }  // for what follows
  void SetCloseButtonActive(bool isActive);

  Event<> OnOpenAnimationFinished;  // never for one that is closed while it opens

  void Read(const Attributes& attributes) override;
  void OnEnabled() override;
  void OnDisabled() override;
  void OnClosed() override;
  void LateUpdate() override;

 protected:
  bool IsAnimated() const { return static_cast<bool>(animation_); }
  bool Show();  // false: it was open already, or was closed again at once

  OptionalPart<CloseButton> closeButton_{*this, "closeButton"};

 private:
  static Routine PlayOpening(Ref<PopupUI> self);
  void StepAside();

  Ref<ClipPlayer> animation_ = GetObject().Get<ClipPlayer>();
  OptionalPart<Object> window_{*this, "window"};
  bool hasSounds_ = true;
  bool stepsAside_ = false;
  float step_ = 0;  // by which it stands lower than its template says
  bool isOpen_ = false;
  UIHold turn_;
};

// A popup that brings its own backdrop, usually a <PopupDimmer/>. A tap on that closes it if it
// says overlayClose="yes".
class AnimatedCloseableUI : public PopupUI {
 public:
  using PopupUI::PopupUI;

  using PopupUI::Open;
  void Open() override;

  void Read(const Attributes& attributes) override;

 private:
  OptionalPart<Dimmer> dimmer_{*this, "dimmer"};
};

// A popup in front of the black overlay that all of its kind share. A tap beside it closes it,
// unless it says overlayClose="no".
class OverlayedCloseableUI : public PopupUI {
 public:
  using PopupUI::PopupUI;

  using PopupUI::Open;
  void Open() override { Open(enableOverlayClose_); }
  virtual void Open(bool enableOverlayClose);

  bool EnableOverlayClose() const { return enableOverlayClose_; }
  void SetEnableOverlayClose(bool enables) { enableOverlayClose_ = enables; }

  void Read(const Attributes& attributes) override;
  void OnClosed() override;

 private:
  Ref<BlackOverlayManager> overlay_;
  bool enableOverlayClose_ = true;
};
