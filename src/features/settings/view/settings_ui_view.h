/*
 * Views of the settings feature: the gear button, a list of account switches and the settings
 * popup that holds that list. They only show state and pass taps on. A controller reaches the
 * popup's public parts directly and uses its setters for what stays private. A tap on an account
 * goes out through OnPlatformAuthClicked, and the resulting link status comes back in through
 * SetSocialPlatformStatus.
 */
#pragma once

#include <map>
#include <span>
#include <string>

#include "online/auth_types.h"
#include "platform/engine/drawing/image.h"
#include "platform/engine/input/scroll_area.h"
#include "ui/view/popup_ui.h"
#include "ui/view/widgets/checkbox.h"
#include "ui/view/widgets/colored_button_ui.h"
#include "ui/view/widgets/notification_icon_view.h"
#include "ui/view/widgets/user_id_panel.h"

// The gear in the top bar.
class SettingsButtonUIView : public View, public IInteractable {
 public:
  using View::View;

  // Hands out the inner button's own event, so subscribers are attached to the button and nothing
  // has to be raised again here.
  const Event<>& OnClick() const { return button_->OnClick; }
  // Asked of the button each time; no copy is kept here that could disagree with it.
  bool IsInteractable() const override { return button_->IsInteractable(); }
  void SetInteractable(bool isInteractable) override;
  void SetAlertActive(bool isActive);

  void OnCreated() override;

 private:
  Part<Button> button_{*this, "button"};
  Part<NotificationIconView> alert_{*this, "notification"};
};

// The accounts that can be linked to the game, a switch each.
class SocialLoginSettingsUIView : public View {
 public:
  using View::View;

  // Carries the platform, so that one subscriber can serve all the switches.
  Event<AuthPlatform> OnPlatformAuthClicked;

  void BuildSocialButtons(std::span<const AuthPlatform> platforms);  // those that it does not have
  Checkbox* Find(AuthPlatform platform) const;                       // null: none on this device

 private:
  // One switch for each platform at most, since the platform is the key.
  std::map<AuthPlatform, Ref<Checkbox>> entries_;
};

// A house with the player's options: what is switched on has light in its window.
class SettingsUIView : public OverlayedCloseableUI {
 public:
  using OverlayedCloseableUI::OverlayedCloseableUI;
  std::string UIId() const override { return "settings"; }
  bool CloseEverythingOnTop() const override { return false; }

  // The view has no setters for these switches: callers work with the widgets themselves.
  Part<Checkbox> musicButton{*this, "musicButton"};
  Part<Checkbox> soundButton{*this, "soundButton"};
  Part<Checkbox> hapticFeedbackButton{*this, "hapticFeedbackButton"};
  Part<Checkbox> boardEffectsButton{*this, "boardEffectsButton"};
  Part<Checkbox> notificationButton{*this, "notificationButton"};
  Part<Button> languageButton{*this, "languageButton"};

  Part<SocialLoginSettingsUIView> socialLogin{*this, "socialLogin"};
  Part<UserIdPanel> userId{*this, "userId"};
  Part<Object> cloudSaveSlot{*this, "cloudSaveSlot"};  // for the panel of the cloud's copies

  Part<ColoredButtonUI> sendFeedback{*this, "sendFeedback"};
  Part<ColoredButtonUI> rateUs{*this, "rateUs"};
  Part<Button> privacyPolicy{*this, "privacyPolicy"};
  Part<Button> termsAndConditions{*this, "termsAndConditions"};
  Part<Button> debugger{*this, "debugger"};  // hidden: the developers' tools show it

  void SetActiveLanguageName(std::string_view name) { languageName_->SetText(name); }
  void SetFirebaseStatus(AuthState state);
  // SocialLoginController calls this for each available platform, with what the settings remember.
  void SetSocialPlatformStatus(AuthPlatform platform, bool isLinked);
  void SetVersion(std::string_view version, std::string_view buildNumber);
  void ResetScroll() { scroll_->SetNormalizedPosition({0, 1}); }
  // Switches only the inner window object and not the view itself.
  void SetWindowActive(bool isActive) { window_->SetActive(isActive); }

  void OnCreated() override { SetUpdating(true); }
  void LateUpdate() override;

 private:
  Part<Object> window_{*this, "window"};
  // Read once, at construction. It must stay below window_, because members are initialised in the
  // order of their declaration.
  const float fullHeight_ = window_->size.y;
  Part<ScrollArea> scroll_{*this, "scroll"};
  Part<Text> languageName_{*this, "languageName"};
  Part<Panel> status_{*this, "status"};
  Part<Object> floppyDisk_{*this, "floppyDisk"};
  Part<Object> cloudSaveAlert_{*this, "cloudSaveAlert"};
  Part<Object> accountOff_{*this, "accountOff"};  // says what that ends
  Part<Text> version_{*this, "version"};
  Part<Text> buildNumber_{*this, "buildNumber"};
};
