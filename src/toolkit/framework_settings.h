#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "toolkit/cryptographer.h"

class Resources;

// How the built-in settings are stored.
struct VantorelFrameworkSettings {
  bool minifyJsons = true;  // for the tools that write them
  bool encryptSettings = true;
  std::string remoteSettingsPath = "Settings/Remote/";  // their folder, with the slash
  CryptographerSettings cryptographerSettings = {};

  // From "Settings/VantorelFrameworkSettings.json"; none when there is no such file.
  static std::optional<VantorelFrameworkSettings> TryLoad(const Resources& resources);

  bool IsPathFromRemoteSettings(std::string_view path) const {
    return path.find(remoteSettingsPath) != path.npos;
  }
};
