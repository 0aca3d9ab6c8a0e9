/*
 * Declares the no-connection popup and the controller that decides when it shows. The view holds a
 * portrait and a text with an error code. The controller moves between waiting, open and closed,
 * driven by connection changes and by the view's own closing.
 */
#pragma once

#include "base/coroutine_runner.h"
#include "config/settings.h"
#include "platform/engine/drawing/image.h"
#include "platform/engine/text/text.h"
#include "toolkit/lazy.h"
#include "ui/ui_hold.h"
#include "ui/view/popup_ui.h"

class CharactersSpriteDatabase;
class IAnalyticsManager;
class ICloseableUIManager;
class IConnectionVerifier;
struct GameSessionSettings;

class DisconnectPopupUIView : public OverlayedCloseableUI {
 public:
  using OverlayedCloseableUI::OverlayedCloseableUI;

  std::string UIId() const override { return "no-connection-popup"; }
  bool CloseEverythingOnTop() const override { return false; }  // a later one may refuse
  void SetPortraitSprite(std::string_view sprite) { portrait_->SetSprite(sprite); }
  void SetErrorCode(int code);

 private:
  Part<Image> portrait_{*this, "portrait"};
  Part<Text> text_{*this, "body"};
};

// After a while without a connection the game waits for it, whatever else closes screens.
class DisconnectController {
 public:
  DisconnectController(const IConnectionVerifier& connection,
                       const ILazy<Ref<DisconnectPopupUIView>>& view,
                       const ISettings<GameSessionSettings>& settings,
                       const CharactersSpriteDatabase& portraits, ICloseableUIManager& screens,
                       IAnalyticsManager& analytics, ICoroutineRunner& runner);

  void Initialize();

 private:
  // The waits are static and take the controller by reference, so it must outlive a wait that is
  // still running.
  static Routine OpenLater(DisconnectController& self);
  static Routine OpenAgain(DisconnectController& self);
  // Does its work at the first call and returns at once after that.
  void SetupView();
  void Open();
  void Close();

  const IConnectionVerifier& connection_;
  const ILazy<Ref<DisconnectPopupUIView>>& view_;
  const CharactersSpriteDatabase& portraits_;
  ICloseableUIManager& screens_;
  IAnalyticsManager& analytics_;
  // Read from the settings at construction, in seconds; a later change of the settings doesn't
  // reach it.
  const float noConnectionTime_;
  bool isOpen_ = false;  // or about to be again
  // Taken in Open and released in Close, so it is kept while the popup waits to reopen.
  UIHold backKey_;
  // Shared by the first delay and the one-frame reopening, so Close has one thing to stop.
  UniqueCoroutine wait_;
  Subscriptions subscriptions_;
};
