#pragma once

#include <string>

#include "base/fields.h"
#include "base/ordered_set.h"
#include "online/auth_types.h"

// What the player has chosen on this machine. It belongs to no save, so it survives a new one.
struct GameSettingsData {
  bool isNotificationActive = {};
  bool isSoundActive = {};
  bool isMusicActive = {};
  bool isBoardEffectsEnabled = {};
  std::string activeLanguage = {};  // its code; "" until one is chosen
  bool platformAutoLogin = {};
  OrderedSet<AuthPlatform> connectedPlatforms = {};
  bool isHapticsEnabled = {};

  static GameSettingsData New() {
    return {.isNotificationActive = true,
            .isSoundActive = true,
            .isMusicActive = true,
            .isBoardEffectsEnabled = true,
            .platformAutoLogin = true,
            .isHapticsEnabled = true};
  }

  bool operator==(const GameSettingsData&) const = default;
  static constexpr auto fields =
      Fields(Field{"IsNotificationActive", &GameSettingsData::isNotificationActive},
             Field{"IsSoundActive", &GameSettingsData::isSoundActive},
             Field{"IsMusicActive", &GameSettingsData::isMusicActive},
             Field{"IsBoardEffectsEnabled", &GameSettingsData::isBoardEffectsEnabled},
             Field{"ActiveLanguage", &GameSettingsData::activeLanguage},
             Field{"PlatformAutoLogin", &GameSettingsData::platformAutoLogin},
             Field{"ConnectedPlatforms", &GameSettingsData::connectedPlatforms},
             Field{"IsHapticsEnabled", &GameSettingsData::isHapticsEnabled});
};

class IPersistence;

// Stores all of it, also what is switched off.
void UpdateSettings(IPersistence& persistence, const GameSettingsData& data);
