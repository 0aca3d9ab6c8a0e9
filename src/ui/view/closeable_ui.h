#pragma once

#include "platform/engine/scene/view.h"
#include "toolkit/closeable.h"

class ICloseableUIManager;

int LayerDrawnIn(const Object& object);  // its own, or that of the nearest parent with one

// The base of every screen. Showing its object opens it: it stands on the stack until it is closed
// or destroyed. A subclass that overrides one of the stage's calls makes the base's call first.
class CloseableUI : public View, public ICloseable {
 public:
  using View::View;

  bool IsOpen() const override;
  int Layer() const override { return LayerDrawnIn(GetObject()); }
  void Close() override { SilentClose(); }
  virtual void SilentClose();

  // A screen that cannot close also refuses its own Close.
  bool CanClose() const override { return canClose_; }
  void SetCanClose(bool canClose) { canClose_ = canClose; }
  virtual bool CloseEverythingOnTop() const { return true; }

  Event<> OnOpen;
  Event<> OnClose;  // also when it is destroyed while it is open

  void OnClosed() override;                       // called by the stack
  void SetStack(Ref<ICloseableUIManager> stack);  // for one that hangs outside the game session

  void OnEnabled() override;
  void OnDestroyed() override;

 private:
  Ref<ICloseableUIManager> stack_;  // none: no game is running
  bool canClose_ = true;
};

// What all screens that fill the whole screen tell together; one for the game session.
struct FullscreenUIEvents {
  Event<> OnUIOpened;
  Event<> OnUIClosed;
};

class BaseFullscreenUI : public CloseableUI {
 public:
  using CloseableUI::CloseableUI;

  virtual void Open();
  void OnClosed() override;
};
