/*
 * Reads two JSON resources of the build and treats trouble differently: LoadVersionInfo lets a
 * format error reach the caller, GetBuildMetadata logs it.
 */
#include "toolkit/version_info.h"

#include "base/json.h"
#include "base/log.h"
#include "platform/storage/resources.h"

VersionInfo VersionInfo::LoadVersionInfo(const Resources& resources) {
  const auto text = resources.Read("GameData/VersionInfo.json");
  return text ? FromJson<VersionInfo>(*text) : VersionInfo();
}

// The try spans the whole body, so a failed read is caught as well as bad JSON.
std::optional<std::string> GetBuildMetadata(const Resources& resources) try {
  const auto text = resources.Read("GameData/BuildManifest.json");
  if (!text) return std::nullopt;
  std::string lines;
  for (const auto& [key, value] : FromJson<OrderedMap<std::string, std::string>>(*text)) {
    if (!lines.empty()) lines += '\n';
    lines += key + ": " + value;
  }
  return lines;
} catch (...) {
  LogException(std::current_exception(), "reading the build manifest");
  return "";
}
