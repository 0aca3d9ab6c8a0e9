/*
 * Runs the settings popup and the button that opens it. Initialize connects the button; the first
 * Enable also creates the view and connects its controls for good. Each Enable brings the view up
 * to date with the models and adds subscriptions that last until the view closes. A click on a
 * checkbox changes only the settings, whose change event then redraws the checkbox, so the view
 * follows the model and not the click.
 */
#include "features/settings/view/settings_ui_controller.h"

#include "ads/local_notification_manager.h"
#include "features/settings/view/language_ui_controller.h"
#include "features/settings/view/settings_ui_view.h"
#include "hud/persistent_ui_model.h"
#include "hud/view/top_bar_view.h"
#include "online/user.h"
#include "options/addresses.h"
#include "options/game_settings_model.h"
#include "toolkit/application.h"
#include "toolkit/localized_text.h"
#include "toolkit/version_info.h"

namespace {

// One window of the house.
struct Switch {
  // Pointers to members, so that one loop can serve all the checkboxes.
  Part<Checkbox> SettingsUIView::*checkbox;
  bool (IGameSettingsModel::*isActive)() const;
  void (IGameSettingsModel::*toggle)(bool);
  Event<bool> IGameSettingsModel::*changed;
};

// Each row joins a checkbox to its getter, setter and change event, so another checkbox of this
// sort needs only a row here. The table lives as long as the program, which lets handlers keep
// references to its rows.
constexpr Switch kSwitches[] = {
    {&SettingsUIView::musicButton, &IGameSettingsModel::IsMusicActive,
     &IGameSettingsModel::ToggleMusic, &IGameSettingsModel::OnMusicChange},
    {&SettingsUIView::soundButton, &IGameSettingsModel::IsSoundActive,
     &IGameSettingsModel::ToggleSound, &IGameSettingsModel::OnSoundChange},
    {&SettingsUIView::hapticFeedbackButton, &IGameSettingsModel::IsHapticsActive,
     &IGameSettingsModel::ToggleHaptics, &IGameSettingsModel::OnHapticsEnabledChange},
    {&SettingsUIView::boardEffectsButton, &IGameSettingsModel::IsBoardEffectEnabled,
     &IGameSettingsModel::ToggleBoardEffectsEnabled, &IGameSettingsModel::OnBoardEffectEnabled},
    {&SettingsUIView::notificationButton, &IGameSettingsModel::IsNotificationActive,
     &IGameSettingsModel::ToggleNotification, &IGameSettingsModel::OnNotificationChange},
};

// Reminders that the player has not allowed never come.
bool IsLit(const Switch& each, const IGameSettingsModel& settings,
           const ILocalNotificationManager& reminders) {
  // The permission matters to the notification checkbox alone, which stays unlit without it even
  // when the setting is on.
  const bool isAllowed =
      each.checkbox != &SettingsUIView::notificationButton || reminders.HasPermissions();
  return isAllowed && (settings.*each.isActive)();
}

}  // namespace

SettingsUIController::SettingsUIController(
    GameSettingsModel& settings, const Addresses& addresses, IApplication& application,
    const Resources& assets, const ILocalizationProvider& texts, User& user, TopBarView& topBar,
    const IPersistentUIModel& bars, const FullscreenUIEvents& screens, SettingsButtonUIView& button,
    const ILazy<Ref<SettingsUIView>>& view, LanguageUIController& languages,
    const ILocalNotificationManager& reminders)
    : settings_(settings),
      addresses_(addresses),
      application_(application),
      assets_(assets),
      texts_(texts),
      user_(user),
      bars_(bars),
      screens_(screens),
      topBar_(topBar),
      button_(button),
      lazyView_(view),
      languages_(languages),
      reminders_(reminders),
      socialLogin_(settings, user.AuthHandler()) {}

void SettingsUIController::Initialize() {
  subscriptions_ += button_->OnClick().Subscribe([this] { Enable(); });
  subscriptions_ += screens_.OnUIClosed.Subscribe([this] { ShowButton(); });
  subscriptions_ += screens_.OnUIOpened.Subscribe([this] { HideButton(); });
  subscriptions_ += bars_.OnButtonsInteractableChanged.Subscribe(
      [this](bool isInteractable) { SetButtonInteractable(isInteractable); });
  // The subscriptions above report only changes, so the first state is set by hand.
  ShowButton();
  button_->SetAlertActive(!settings_.PlatformAutoLogin());
  socialLogin_.Initialize();
}

void SettingsUIController::SetButtonActive(bool isActive) {
  button_->GetObject().SetActive(isActive);
  // The level display is narrow just as long as the button is shown, so both must change together.
  topBar_->Level().SetNarrow(isActive);
}

void SettingsUIController::SetButtonInteractable(bool isInteractable) {
  button_->SetInteractable(isInteractable);
}

void SettingsUIController::Enable() {
  // Setting up once keeps the controls from getting a second handler at the next opening.
  if (!view_) SetupView();
  SyncView();
  // Drops what an earlier opening may have left, so that two calls in a row do not double the
  // handlers.
  whileOpen_ = {};
  for (const Switch& each : kSwitches) {
    // The value of the event is ignored, since IsLit must also weigh the permission.
    whileOpen_ += (settings_.*each.changed).Subscribe([this, &each](bool) {
      (view_.Get()->*each.checkbox)->SetSelected(IsLit(each, settings_, reminders_));
    });
  }
  whileOpen_ += settings_.OnLanguageChange.Subscribe([this] { ShowLanguage(); });
  whileOpen_ += user_.OnFirebaseAuthStateChange.Subscribe([this](AuthState) { SyncAccount(); });
  view_->Open();
  OnOpen.Raise(*this);
}

void SettingsUIController::Close() {
  // Closing the view raises its OnClose, which leads to Disable.
  if (view_ && view_->IsOpen()) view_->Close();
}

void SettingsUIController::SetupView() {
  view_ = lazyView_.Value();
  SettingsUIView& view = *view_;
  for (const Switch& each : kSwitches) {
    // Flips what the player sees, not what is stored. If notifications are on in the settings but
    // not permitted, the checkbox is unlit, and a click asks for true again.
    subscriptions_ += (view.*each.checkbox)->OnClick().Subscribe([this, &each] {
      (settings_.*each.toggle)(!IsLit(each, settings_, reminders_));
    });
  }
  subscriptions_ += view.languageButton->OnClick.Subscribe([this] { languages_.Enable(); });
  // The settings window makes way while the language popup is there and returns when it closes.
  subscriptions_ += languages_.OnActiveChanged.Subscribe(
      [this](bool isSignpostThere) { view_->SetWindowActive(!isSignpostThere); });
  subscriptions_ += view.sendFeedback->OnClick.Subscribe([this] { settings_.SendFeedback(); });
  subscriptions_ += view.rateUs->OnClick.Subscribe(
      [this] { application_.OpenURL(StoreUrlUtils::GetStoreRateUrl(addresses_)); });
  subscriptions_ +=
      view.privacyPolicy->OnClick.Subscribe([this] { settings_.ShowPrivacyPolicy(); });
  subscriptions_ +=
      view.termsAndConditions->OnClick.Subscribe([this] { settings_.ShowTermsAndConditions(); });
  subscriptions_ += view.OnClose.Subscribe([this] { Disable(); });

  // A button whose address is empty is hidden, as it would have nowhere to lead.
  view.sendFeedback->GetObject().SetActive(!addresses_.supportMail.empty());
  view.rateUs->GetObject().SetActive(!addresses_.storePage.empty());
  view.privacyPolicy->GetObject().SetActive(!addresses_.privacyPage.empty());
  view.termsAndConditions->GetObject().SetActive(!addresses_.termsPage.empty());
  view.SetVersion(LocalizedText(texts_, "Main/settings_version").Format(application_.Version()),
                  VersionInfo::LoadVersionInfo(assets_).buildNumber);
  socialLogin_.SetView(view);
}

void SettingsUIController::SyncView() {
  for (const Switch& each : kSwitches) {
    (view_.Get()->*each.checkbox)->SetSelected(IsLit(each, settings_, reminders_));
  }
  ShowLanguage();
  view_->ResetScroll();
  SyncAccount();
}

void SettingsUIController::ShowLanguage() {
  view_->SetActiveLanguageName(Languages::GetDisplayName(settings_.ActiveLanguage()));
}

void SettingsUIController::SyncAccount() {
  const AuthState state = user_.FirebaseAuthState();
  view_->SetFirebaseStatus(state);
  // Outside the Connected state an empty id replaces the one shown before.
  view_->userId->SetId(state == AuthState::Connected ? user_.FirebaseId() : "");
  socialLogin_.SyncView();
}

// Ends only what lasts for one opening. The handlers from SetupView stay, because the view is kept
// and opened again.
void SettingsUIController::Disable() { whileOpen_.Cancel(); }
