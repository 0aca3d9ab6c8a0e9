/*
 * Holds the switches and limits of a game session that the backend can change. The field list ties
 * each member to its name in the data, and the aliases at the end tie the record to its key.
 * OnDeserialized checks the members against each other.
 */
#pragma once

#include <optional>

#include "base/error.h"
#include "base/fields.h"
#include "config/remote_facade.h"
#include "toolkit/semantic_version.h"

struct GameSessionSettings {
  bool cloudSaveEnable = {};
  bool socialLoginEnabled = {};                        // signing in with the platform's account
  float disconnectTime = {};                           // seconds without a network before we say so
  float cloudSaveUploadTimeout = {};                   // seconds
  std::optional<SemanticVersion> minimumVersion = {};  // older ones have to update
  std::optional<int> abTestId = {};                    // which variants of the settings are read

  // The timeout counts only while saving to the cloud is on: off with 0 passes, on with 0 throws,
  // on with 0.5 passes.
  void OnDeserialized() const {
    if (cloudSaveEnable && cloudSaveUploadTimeout <= 0) {
      throw FormatError("a copy in the cloud needs some time");
    }
  }

  bool operator==(const GameSessionSettings&) const = default;
  // The quoted names belong to the data and differ from the members for socialLoginEnable and
  // minVersion. Renaming a member must leave them alone.
  static constexpr auto fields =
      Fields(Field{"cloudSaveEnable", &GameSessionSettings::cloudSaveEnable},
             Field{"socialLoginEnable", &GameSessionSettings::socialLoginEnabled},
             Field{"disconnectTime", &GameSessionSettings::disconnectTime},
             Field{"cloudSaveUploadTimeout", &GameSessionSettings::cloudSaveUploadTimeout},
             Field{"minVersion", &GameSessionSettings::minimumVersion},
             Field{"abTestId", &GameSessionSettings::abTestId});
};

using IGameSessionSettings = ISettings<GameSessionSettings>;
using RemoteGameSessionSettings = RemoteFacade<GameSessionSettings, "gameSessionSettings">;
