/*
 * Answers a game's questions about the machine: where its files go, what is on the clipboard,
 * whether there is a network, which language and system it runs on. SystemDevice describes the
 * player's real folders and browser; a Device works on whatever settings it is given, so one
 * without them touches no folder and opens no link. The clipboard needs SDL's video part and falls
 * back to a field of the Device while that is not running.
 */
#include "platform/engine/shell/device.h"

#include <SDL.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <pwd.h>
#include <sys/utsname.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <fstream>

#include "base/log.h"

namespace {

// Takes HOME if it is an absolute path, then the user database, then /tmp, so the result is not
// empty for want of a variable.
std::string HomeFolder() {
  if (const char* home = std::getenv("HOME"); home && *home == '/') return home;
  const passwd* user = getpwuid(getuid());
  return user && user->pw_dir ? user->pw_dir : "/tmp";
}

// By the rule of the desktops: a relative folder in the variable counts as none.
std::string UserFolder(const char* variable, const char* below) {
  // With HOME as /home/pell and XDG_DATA_HOME unset, the data folder is
  // /home/pell/.local/share/duskward.
  const char* folder = std::getenv(variable);
  const bool isSet = folder && *folder == '/';
  return (isSet ? std::string(folder) : HomeFolder() + below) + "/duskward";
}

// A folder that cannot be made is logged and its path returned all the same: the game starts, and
// later writes there have to cope.
std::string ExistingFolder(const std::string& folder) {
  if (folder.empty()) return "";
  std::error_code error;
  std::filesystem::create_directories(folder, error);
  if (error) LogError("There is no folder {}: {}", folder, error.message());
  return folder;
}

bool MayOpen(const std::string& url) {
  const auto startsWith = [&url](std::string_view scheme) {
    return url.size() > scheme.size() &&
           std::equal(scheme.begin(), scheme.end(), url.begin(),
                      [](char a, char b) { return a == SDL_tolower(b); });
  };
  // Spaces and control characters are refused anywhere in the url. As unsigned char, the bytes of
  // UTF-8 letters count as 128 and more and pass.
  const bool isClean = std::ranges::none_of(url, [](unsigned char c) { return c <= ' '; });
  return isClean && (startsWith("https://") || startsWith("http://") || startsWith("mailto:"));
}

// A file that cannot be opened gives an empty line, which Model takes as no answer.
std::string FirstLine(const char* file) {
  std::string line;
  std::getline(std::ifstream(file), line);
  return line;
}

}  // namespace

DeviceSettings SystemDevice() {
  DeviceSettings settings;
  settings.dataFolder = UserFolder("XDG_DATA_HOME", "/.local/share");
  settings.cacheFolder = UserFolder("XDG_CACHE_HOME", "/.cache");
  // The default is a fixed true; without a value, IsReachable looks at the interfaces.
  settings.isReachable.reset();
  settings.openUrl = [](const std::string& url) { return SDL_OpenURL(url.c_str()) == 0; };
  return settings;
}

// settings_ is declared before preferences_ and so is ready when the path is built from it. The
// folder is made first, and no data folder means an empty path.
Device::Device(DeviceSettings settings)
    : settings_(std::move(settings)),
      preferences_(settings_.dataFolder.empty()
                       ? ""
                       : ExistingFolder(settings_.dataFolder) + "/preferences.json") {
  ExistingFolder(settings_.cacheFolder);
}

std::string Device::Version() { return DUSKWARD_VERSION; }

std::string Device::ClipboardText() const {
  if (!SDL_WasInit(SDL_INIT_VIDEO)) return clipboard_;
  char* text = SDL_GetClipboardText();
  const std::string result = text ? text : "";
  SDL_free(text);
  return result;
}

void Device::SetClipboardText(const std::string& text) {
  // Kept even when the system's clipboard takes the text too, so it can still be read once the
  // video part has ended.
  clipboard_ = text;
  if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_SetClipboardText(text.c_str());
}

bool Device::OpenUrl(const std::string& url) {
  if (!MayOpen(url)) {
    LogWarning("Not opened, for it is neither a page nor a mail: {}", url);
    return false;
  }
  return settings_.openUrl && settings_.openUrl(url);
}

bool Device::IsReachable() const {
  if (settings_.isReachable) return *settings_.isReachable;
  ifaddrs* interfaces = nullptr;
  if (getifaddrs(&interfaces) != 0) return false;
  bool isReachable = false;
  for (const ifaddrs* entry = interfaces; entry; entry = entry->ifa_next) {
    const bool isUp = (entry->ifa_flags & IFF_UP) && (entry->ifa_flags & IFF_RUNNING);
    // An interface may have no address at all, then ifa_addr is null.
    const bool hasAddress = entry->ifa_addr && (entry->ifa_addr->sa_family == AF_INET ||
                                                entry->ifa_addr->sa_family == AF_INET6);
    // The loopback interface runs on a machine without any network, so it proves nothing.
    if (isUp && hasAddress && !(entry->ifa_flags & IFF_LOOPBACK)) isReachable = true;
  }
  freeifaddrs(interfaces);
  return isReachable;
}

std::string Device::Language() {
  SDL_Locale* locales = SDL_GetPreferredLocales();
  std::string language = "en";
  // SDL lists the preferred languages from the best down, and the first one counts. "pt" with the
  // country "BR" gives "pt-BR", without a country just "pt".
  if (locales && locales->language) {
    language = locales->language;
    if (locales->country) language += std::string("-") + locales->country;
  }
  SDL_free(locales);
  // These are names of the plain locale, not of a language.
  return language == "C" || language == "POSIX" ? "en" : language;
}

std::string Device::Model() {
  const std::string model = FirstLine("/sys/devices/virtual/dmi/id/product_name");
  return model.empty() ? "PC" : model;
}

std::string Device::OperatingSystem() {
  utsname system = {};
  uname(&system);
  std::string name = system.sysname;
  std::ifstream file("/etc/os-release");
  for (std::string line; std::getline(file, line);) {
    // 13 is the length of the key with its opening quote. In PRETTY_NAME="Linux 5" the last quote
    // is at 20, so 7 letters are taken.
    if (line.starts_with("PRETTY_NAME=\"")) name = line.substr(13, line.rfind('"') - 13);
  }
  return name + " (" + system.sysname + " " + system.release + ")";
}
