/*
 * Keeps a yes-or-no mark in the player preferences as the integer 1 or 0, where only 1 reads as
 * yes.
 */
#pragma once

#include "toolkit/player_prefs.h"

// Remembers across starts that a developer plays here.
class DeveloperGlobalSettings {
 public:
  explicit DeveloperGlobalSettings(IPlayerPrefs& playerPrefs) : playerPrefs_(playerPrefs) {}

  bool WasRegisteredAsADeveloper() const { return playerPrefs_.GetInt(kKey) == 1; }
  void SetWasRegisteredAsADeveloper(bool wasRegistered) {
    playerPrefs_.SetInt(kKey, wasRegistered ? 1 : 0);
  }

 private:
  // Marks already stored are found by this text, so another key would lose them.
  static constexpr const char* kKey = "WasRegisteredAsADeveloper";

  IPlayerPrefs& playerPrefs_;
};
