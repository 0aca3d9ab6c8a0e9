/*
 * Keeps the player's options in one struct that is loaded at construction and stored whole after a
 * change. The toggles share one path: set the field, store, raise the option's event. A change of
 * language goes to the language settings, which work on the same struct by reference. Feedback and
 * the legal pages leave through the application as URLs.
 */
#include "options/game_settings_model.h"

#include <fmt/core.h>

#include "options/addresses.h"
#include "persistence/persistence.h"
#include "platform/engine/shell/device.h"
#include "toolkit/application.h"
#include "toolkit/web_text.h"

namespace {
constexpr int kTargetFrameRate = 120;
}  // namespace

// `data_` has to be loaded before `languageSettings_` is built, which keeps a reference to it and
// fills in an empty language at once. The order of the members in the header sees to that.
GameSettingsModel::GameSettingsModel(IPersistence& persistence, LocalizationProvider& texts,
                                     TimeFormatter& timeFormatter, IApplication& application,
                                     IDisplay& display, const Addresses& addresses,
                                     const std::string& deviceLanguage)
    : persistence_(persistence),
      application_(application),
      addresses_(addresses),
      data_(persistence.LoadSettings<GameSettingsData>()),
      languageSettings_(data_, persistence, texts, timeFormatter, deviceLanguage) {
  subscriptions_ +=
      languageSettings_.OnLanguageChange.Subscribe([this] { OnLanguageChange.Raise(); });
  display.Apply({.neverSleeps = true, .targetFrameRate = kTargetFrameRate, .verticalBlanks = 1});
}

void GameSettingsModel::SplitBoardEffects() {
  // The vibration takes the old value and the effects go on: effects off becomes vibration off,
  // effects on. A second call would copy that new `true` over the vibration, so this runs once for
  // old settings.
  data_.isHapticsEnabled = std::exchange(data_.isBoardEffectsEnabled, true);
  UpdateSettings(persistence_, data_);
}

void GameSettingsModel::Toggle(bool GameSettingsData::*option, bool isActive,
                               const Event<bool>& changed) {
  // Set and stored before the event, so a listener that asks the model gets the new value.
  data_.*option = isActive;
  UpdateSettings(persistence_, data_);
  changed.Raise(isActive);
}

void GameSettingsModel::ToggleSound(bool isActive) {
  Toggle(&GameSettingsData::isSoundActive, isActive, OnSoundChange);
}
void GameSettingsModel::ToggleMusic(bool isActive) {
  Toggle(&GameSettingsData::isMusicActive, isActive, OnMusicChange);
}
void GameSettingsModel::ToggleNotification(bool isActive) {
  Toggle(&GameSettingsData::isNotificationActive, isActive, OnNotificationChange);
}
void GameSettingsModel::ToggleBoardEffectsEnabled(bool isActive) {
  Toggle(&GameSettingsData::isBoardEffectsEnabled, isActive, OnBoardEffectEnabled);
}
void GameSettingsModel::ToggleHaptics(bool isActive) {
  Toggle(&GameSettingsData::isHapticsEnabled, isActive, OnHapticsEnabledChange);
}
void GameSettingsModel::SetPlatformAutoLogin(bool isWanted) {
  data_.platformAutoLogin = isWanted;
  UpdateSettings(persistence_, data_);
}
void GameSettingsModel::ChangeLanguage(const std::string& languageCode) {
  languageSettings_.ChangeLanguage(languageCode);
}

void GameSettingsModel::SendFeedback() {
  // The id is asked for only when feedback is sent. Until SetUserId was called its line stays
  // empty, since calling an empty std::function throws.
  const std::string body = fmt::format(
      "\n\nVersion: {}\nDevice: {}\nOS: {}\nLanguage: {}\nGameId: {}\n", application_.Version(),
      Device::Model(), Device::OperatingSystem(), ActiveLanguage(), userId_ ? userId_() : "");
  application_.OpenURL(GetEmailString(addresses_.supportMail, "[Duskward] Feedback", body));
}

void GameSettingsModel::ShowPrivacyPolicy() { application_.OpenURL(addresses_.privacyPage); }
void GameSettingsModel::ShowTermsAndConditions() { application_.OpenURL(addresses_.termsPage); }
