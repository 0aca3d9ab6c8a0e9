#pragma once

#include <functional>
#include <optional>
#include <string>

#include "base/event.h"
#include "platform/storage/preferences.h"

// What a game may use of the machine it runs on. As it stands here: nothing. It leaves no file, no
// link opens, and the network is there; so tests do no harm.
struct DeviceSettings {
  std::string dataFolder;   // of saves and preferences; empty: they end with the game
  std::string cacheFolder;  // of what can be made again
  std::string launchUrl;    // the link through which the game was started
  std::optional<bool> isReachable = true;               // absent: the network interfaces answer
  std::function<bool(const std::string& url)> openUrl;  // shows a page or a new mail
};

// The player's own folders, browser and network.
DeviceSettings SystemDevice();

class Device {
 public:
  explicit Device(DeviceSettings settings = {});

  static std::string Version();  // of the game: "1.30.0"
  const std::string& DataFolder() const { return settings_.dataFolder; }
  const std::string& CacheFolder() const { return settings_.cacheFolder; }
  const std::string& LaunchUrl() const { return settings_.launchUrl; }
  Event<std::string> OnLinkOpened;  // another link led to the running game
  Preferences& GetPreferences() { return preferences_; }

  std::string ClipboardText() const;
  void SetClipboardText(const std::string& text);

  // Pages (https, http) and mails (mailto) only; false: refused or not possible.
  bool OpenUrl(const std::string& url);

  bool IsReachable() const;  // some network; no server is asked
  void SetReachable(std::optional<bool> isReachable) { settings_.isReachable = isReachable; }

  static std::string Language();  // of the player's system: "en", "pt-BR"
  static std::string Model();
  static std::string OperatingSystem();

 private:
  DeviceSettings settings_;
  Preferences preferences_;
  std::string clipboard_;  // without a window
};
