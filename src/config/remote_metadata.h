/*
 * Declares the record that names a player's test group, and the list of entries that hold such
 * records, one for each numbered key.
 */
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/fields.h"
#include "config/remote_config_object.h"

class IRemoteConfigAnalytics;

// Says in which group of a test this player is.
struct RemoteConfigMetadata {
  std::optional<std::string> testGroup = {};

  // Tells a missing group from an empty one, although ReportTestGroups skips both.
  bool operator==(const RemoteConfigMetadata&) const = default;
  static constexpr auto fields = Fields(Field{"testGroup", &RemoteConfigMetadata::testGroup});
};

inline constexpr int REMOTE_METADATA_COUNT = 5;

// The settings "remoteConfigMetadata0" to 4.
using RemoteMetadata = std::vector<std::unique_ptr<RemoteConfigObject<RemoteConfigMetadata>>>;
RemoteMetadata CreateRemoteMetadata(const IRemoteConfigProvider& provider);

void ReportTestGroups(const RemoteMetadata& metadata, IRemoteConfigAnalytics& analytics);
