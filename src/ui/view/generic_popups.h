/*
 * Popups with a title and a text, and the manager that shows them. The three kinds differ in when
 * they run the caller's actions: on closing, on a single confirmation, or on one of two answers.
 * They share the texts, the dimmer and the removal after closing through GenericPopup. The manager
 * holds the container and the stack by Ref, as either may vanish before it does.
 */
#pragma once

#include <string>
#include <vector>

#include "platform/engine/input/touch_dimmer.h"
#include "platform/engine/scene/templates.h"
#include "ui/closeable_ui_manager.h"
#include "ui/popup_manager.h"
#include "ui/view/popup_ui.h"
#include "ui/view/widgets/colored_button_ui.h"

class Scenes;
class Stage;

// A title and a text, made for one use. It has a dimmer of its own: there may be no game.
class GenericPopup : public OverlayedCloseableUI {
 public:
  using OverlayedCloseableUI::OverlayedCloseableUI;

  void SetTexts(const std::string& title, const std::string& body);
  bool Says(const std::string& title, const std::string& body) const;
  bool CloseEverythingOnTop() const override { return false; }  // a later one may refuse
  // When false, closing leaves the object in place, and whoever cleared it has to destroy it.
  bool destroyOnClose = true;

  void OnCreated() override;
  // An override has to call this one at its end, or the popup is not destroyed after closing.
  void OnClosed() override;

 protected:
  // Takes an empty action too, and then just closes.
  void Answer(IPopupManager::Action action);

 private:
  // Static with a Ref instead of a plain this, because the popup may be destroyed while the
  // coroutine waits.
  static Routine DestroyFaded(Ref<GenericPopup> self);

  Part<Dimmer> dimmer_{*this, "dimmer"};
  Part<Text> title_{*this, "title"};
  Part<Text> body_{*this, "body"};
};

// Its action belongs to the closing itself, whatever caused it, and not to a button.
class SimplePopup : public GenericPopup {
 public:
  using GenericPopup::GenericPopup;

  std::string UIId() const override { return "generic_popup"; }
  void Setup(IPopupManager::Action onClose) { onClose_ = std::move(onClose); }
  void OnClosed() override;

 private:
  IPopupManager::Action onClose_;
};

// One window can speak for several equal messages: it gathers their actions and runs them in the
// order they came, on one press.
class AlertPopup : public GenericPopup {
 public:
  using GenericPopup::GenericPopup;

  std::string UIId() const override { return "generic_alert"; }
  void Setup(IPopupManager::Action onConfirm, const std::string& confirmText);
  // Adds to the list without subscribing again, so it can be called while the alert is open. Empty
  // actions are accepted and skipped at the press.
  void AlsoTell(IPopupManager::Action onConfirm) { onConfirm_.push_back(std::move(onConfirm)); }
  void DisableBackButton(ICloseableUIManager& stack);  // until it closes
  void OnClosed() override;

 private:
  Part<ColoredButtonUI> confirmButton_{*this, "confirmButton"};
  std::vector<IPopupManager::Action> onConfirm_;
  // Empty unless DisableBackButton was called.
  Ref<ICloseableUIManager> deafStack_;
};

// Exactly one of the two actions is run by a button press, and the popup closes after it.
class ConfirmationPopup : public GenericPopup {
 public:
  using GenericPopup::GenericPopup;

  std::string UIId() const override { return "generic_confirmation"; }
  void Setup(IPopupManager::Action onCancel, IPopupManager::Action onConfirm,
             const std::string& cancelText, const std::string& confirmText);

 private:
  Part<ColoredButtonUI> cancelButton_{*this, "cancelButton"};
  Part<ColoredButtonUI> confirmButton_{*this, "confirmButton"};
};

// Its popups are above everything else. Within a game they stand on its stack too.
class PopupManager : public IPopupManager {
 public:
  PopupManager(Stage& stage, Scenes& scenes, Templates& templates)
      : stage_(stage), scenes_(scenes), templates_(templates) {}

  // Show hands the stack over as a popup opens, so a change reaches only popups shown later.
  void SetStack(ICloseableUIManager& stack) { stack_ = stack; }
  ICloseableUIManager* Stack() const { return stack_.Get(); }  // null: no game is running

  // A screen of another kind among the popups; it waits to be opened.
  template <class Screen>
  Screen& Create(const std::string& name) {
    // Asking for layer 0 moves the shared container there, together with popups already open in
    // it.
    return templates_.Create<Screen>(name, PopupContainer(0), false);
  }

  void DisplayDialog(const std::string& title, const std::string& body, int sortingOrder,
                     Action onClose) override;
  void DisplayAlert(const std::string& title, const std::string& body, Action onConfirm,
                    const std::string& confirmText, int sortingOrder) override;
  void DisplayConfirmation(const std::string& title, const std::string& body, Action onCancel,
                           Action onConfirm, const std::string& cancelText,
                           const std::string& confirmText, int sortingOrder) override;

 private:
  // Null when no alert with exactly this title and body is found.
  AlertPopup* FindAlert(const std::string& title, const std::string& body) const;
  // More than a getter: it makes the container when there is none and sets its layer on each call.
  Object& PopupContainer(int sortingOrder);
  void Show(GenericPopup& popup, const std::string& title, const std::string& body) const;

  Stage& stage_;
  Scenes& scenes_;
  Templates& templates_;
  Ref<Object> container_;
  Ref<ICloseableUIManager> stack_;
};
