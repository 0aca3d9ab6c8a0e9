#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "base/event.h"
#include "base/task.h"

class IPersistence;
class LocalizationProvider;
class TimeFormatter;
struct GameSettingsData;

struct Languages {
  // "English (United Kingdom)" is "en-US", and so is what the game does not speak.
  static std::string GetLanguageCode(std::string_view language);
  // How the table of languages names what the player's system calls "pt" or "pt-PT"; "": it does
  // not have it.
  static std::string_view GetLanguageName(std::string_view systemCode);
  // As its speakers name it; "" for an unknown code.
  static std::string_view GetDisplayName(std::string_view code);

  // What the player has chosen, or else what his device speaks.
  static std::string LanguageOf(const GameSettingsData& data, std::string_view deviceLanguage);
  // The font of the Japanese letters comes first for Japanese and last for all others, because many
  // signs look different in Chinese.
  static void Show(LocalizationProvider& texts, std::string_view code);
};

// The language of the game's texts.
class LanguageSettings {
 public:
  LanguageSettings(GameSettingsData& data, IPersistence& persistence, LocalizationProvider& texts,
                   TimeFormatter& timeFormatter, std::string_view deviceLanguage);

  const std::string& ActiveLanguage() const;

  // Saves the game, tells of the new language and has the game built anew in it. A game that cannot
  // be saved goes on, and only what opens from now on speaks the new language.
  void ChangeLanguage(std::string languageCode);
  Event<> OnLanguageChange;
  std::function<void()> reload;  // the start of the game fills it

  void DisableLanguage(std::string_view languageName);

 private:
  void Show();
  Task<> Change();

  GameSettingsData& data_;
  IPersistence& persistence_;
  LocalizationProvider& texts_;
  TimeFormatter& timeFormatter_;
  Task<> change_;
};
