/*
 * Declares the controller of the settings button and its popup. Initialize must run before the
 * button does anything; from then on a click leads to Enable, and the closing of the view leads to
 * Disable. The view is created late and then kept, which is why there are two sets of
 * subscriptions with different lifetimes.
 */
#pragma once

#include "features/settings/view/social_login_controller.h"
#include "toolkit/lazy.h"
#include "ui/non_stackable_ui.h"

class GameSettingsModel;
class IApplication;
class ILocalNotificationManager;
class ILocalizationProvider;
class IPersistentUIModel;
class LanguageUIController;
class Resources;
class SettingsButtonUIView;
class SettingsUIView;
class TopBarView;
struct Addresses;
struct FullscreenUIEvents;

// The gear, and the player's options behind it; one for the game session. The gear is gone while a
// screen fills the whole window.
class SettingsUIController : public INonStackableUI {
 public:
  SettingsUIController(GameSettingsModel& settings, const Addresses& addresses,
                       IApplication& application, const Resources& assets,
                       const ILocalizationProvider& texts, User& user, TopBarView& topBar,
                       const IPersistentUIModel& bars, const FullscreenUIEvents& screens,
                       SettingsButtonUIView& button, const ILazy<Ref<SettingsUIView>>& view,
                       LanguageUIController& languages, const ILocalNotificationManager& reminders);

  void Initialize();
  void Enable();  // opens it
  void Close() override;

  void ShowButton() { SetButtonActive(true); }
  void HideButton() { SetButtonActive(false); }
  void SetButtonInteractable(bool isInteractable);

 private:
  void SetButtonActive(bool isActive);
  // Must come before SyncView, which uses the view without testing it.
  void SetupView();
  void SyncView();
  void ShowLanguage();
  void SyncAccount();
  // Runs once the view reports its closing; it does not close the view itself.
  void Disable();

  GameSettingsModel& settings_;
  const Addresses& addresses_;
  IApplication& application_;
  const Resources& assets_;
  const ILocalizationProvider& texts_;
  User& user_;
  const IPersistentUIModel& bars_;
  const FullscreenUIEvents& screens_;
  Ref<TopBarView> topBar_;
  Ref<SettingsButtonUIView> button_;
  const ILazy<Ref<SettingsUIView>>& lazyView_;
  LanguageUIController& languages_;
  const ILocalNotificationManager& reminders_;
  // Gets the view in SetupView and is synced along with the account.
  SocialLoginController socialLogin_;

  Ref<SettingsUIView> view_;  // empty until it is first opened
  // Hold from one Enable to the closing of the view.
  Subscriptions whileOpen_;
  // Hold as long as the controller, those to the view's own controls included.
  Subscriptions subscriptions_;
};
