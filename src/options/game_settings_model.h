#pragma once

#include "base/event.h"
#include "options/game_settings_data.h"
#include "options/language_settings.h"

class IApplication;
struct Addresses;

// How the game shows itself; the program around it carries it out.
struct DisplaySettings {
  bool neverSleeps = {};
  int targetFrameRate = {};
  int verticalBlanks = {};  // for how many of them each picture waits

  bool operator==(const DisplaySettings&) const = default;
};
class IDisplay {
 public:
  virtual ~IDisplay() = default;
  virtual void Apply(const DisplaySettings& settings) = 0;
};

// The player's options. They outlive every loaded game.
class IGameSettingsModel {
 public:
  virtual ~IGameSettingsModel() = default;

  virtual bool IsNotificationActive() const = 0;
  virtual bool IsSoundActive() const = 0;
  virtual bool IsMusicActive() const = 0;
  virtual bool IsBoardEffectEnabled() const = 0;
  virtual bool IsHapticsActive() const = 0;
  virtual bool PlatformAutoLogin() const = 0;
  virtual const std::string& ActiveLanguage() const = 0;

  // Raised at each call, also when nothing is new.
  Event<bool> OnSoundChange;
  Event<bool> OnMusicChange;
  Event<bool> OnNotificationChange;
  Event<bool> OnBoardEffectEnabled;
  Event<bool> OnHapticsEnabledChange;
  Event<> OnLanguageChange;
  virtual void ToggleSound(bool isActive) = 0;
  virtual void ToggleMusic(bool isActive) = 0;
  virtual void ToggleNotification(bool isActive) = 0;
  virtual void ToggleBoardEffectsEnabled(bool isActive) = 0;
  virtual void ToggleHaptics(bool isActive) = 0;
  virtual void ChangeLanguage(const std::string& languageCode) = 0;

  virtual void SendFeedback() = 0;
  virtual void ShowPrivacyPolicy() = 0;
  virtual void ShowTermsAndConditions() = 0;
};

class GameSettingsModel : public IGameSettingsModel {
 public:
  // `deviceLanguage` as systems name it: "English (United Kingdom)".
  GameSettingsModel(IPersistence& persistence, LocalizationProvider& texts,
                    TimeFormatter& timeFormatter, IApplication& application, IDisplay& display,
                    const Addresses& addresses, const std::string& deviceLanguage);

  // The start of the game fills them.
  void SetReload(std::function<void()> reload) { languageSettings_.reload = std::move(reload); }
  void SetUserId(std::function<std::string()> userId) { userId_ = std::move(userId); }

  bool IsNotificationActive() const override { return data_.isNotificationActive; }
  bool IsSoundActive() const override { return data_.isSoundActive; }
  bool IsMusicActive() const override { return data_.isMusicActive; }
  bool IsBoardEffectEnabled() const override { return data_.isBoardEffectsEnabled; }
  bool IsHapticsActive() const override { return data_.isHapticsEnabled; }
  bool PlatformAutoLogin() const override { return data_.platformAutoLogin; }
  const std::string& ActiveLanguage() const override { return languageSettings_.ActiveLanguage(); }

  void ToggleSound(bool isActive) override;
  void ToggleMusic(bool isActive) override;
  void ToggleNotification(bool isActive) override;
  void ToggleBoardEffectsEnabled(bool isActive) override;
  void ToggleHaptics(bool isActive) override;
  void ChangeLanguage(const std::string& languageCode) override;

  // One option of old switched the effects and the vibration: it becomes that of the vibration.
  void SplitBoardEffects();

  void SetPlatformAutoLogin(bool isWanted);  // else an account that was let go comes back

  // Which accounts are linked. Stored with the next change of an option.
  const OrderedSet<AuthPlatform>& ConnectedPlatforms() const { return data_.connectedPlatforms; }
  void SaveConnectedPlatform(AuthPlatform platform) { data_.connectedPlatforms.Add(platform); }
  void RemoveConnectedPlatform(AuthPlatform platform) { data_.connectedPlatforms.Remove(platform); }

  void SendFeedback() override;
  void ShowPrivacyPolicy() override;
  void ShowTermsAndConditions() override;

 private:
  void Toggle(bool GameSettingsData::*option, bool isActive, const Event<bool>& changed);

  IPersistence& persistence_;
  IApplication& application_;
  const Addresses& addresses_;
  GameSettingsData data_;
  LanguageSettings languageSettings_;
  std::function<std::string()> userId_;
  Subscriptions subscriptions_;
};
