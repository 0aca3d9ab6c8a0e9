#pragma once

#include <optional>
#include <string>

#include "base/fields.h"

class Resources;

// What the build has written about itself.
struct VersionInfo {
  std::string buildNumber = {};  // empty in a build that nobody numbered

  static VersionInfo LoadVersionInfo(const Resources& resources);

  bool operator==(const VersionInfo&) const = default;
  static constexpr auto fields = Fields(Field{"buildNumber", &VersionInfo::buildNumber});
};

// The build service's notes, one "key: value" a line; none when there are no notes, empty when they
// cannot be read, which is logged.
std::optional<std::string> GetBuildMetadata(const Resources& resources);
