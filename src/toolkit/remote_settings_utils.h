#pragma once

#include <optional>
#include <string>

#include "base/ordered_map.h"
#include "platform/storage/resources.h"

// Reads the built-in settings as texts. Workers take a copy of it.
class RemoteSettingsUtils {
 public:
  explicit RemoteSettingsUtils(Resources resources) : resources_(std::move(resources)) {}

  // All of them, by name. None when the game does not know how they are stored, which is logged.
  // Throws an error that names the file when one cannot be deciphered.
  std::optional<OrderedMap<std::string, std::string>> LoadAllRemoteSettings() const;

  // One of them, or one of the old ones that saves are brought up to date with. None, and logged,
  // when it is missing.
  struct Options {
    std::string customPath = "";  // another folder, with the slash
    bool decompress = false;      // it is stored as Base64 of gzip data
    bool forceDecrypt = false;    // it is enciphered whatever the others are
  };
  std::optional<std::string> LoadRemoteSettings(const std::string& name,
                                                const Options& options) const;
  std::optional<std::string> LoadRemoteSettings(const std::string& name) const {
    return LoadRemoteSettings(name, Options());
  }

 private:
  Resources resources_;
};
