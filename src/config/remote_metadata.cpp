/*
 * Makes the metadata entries under numbered keys and passes the test groups they name to
 * analytics.
 */
#include "config/remote_metadata.h"

#include "config/remote_config_analytics.h"

RemoteMetadata CreateRemoteMetadata(const IRemoteConfigProvider& provider) {
  RemoteMetadata metadata;
  for (int i = 0; i < REMOTE_METADATA_COUNT; ++i) {
    metadata.push_back(std::make_unique<RemoteConfigObject<RemoteConfigMetadata>>(
        provider, "remoteConfigMetadata" + std::to_string(i), RemoteConfigMetadata()));
  }
  return metadata;
}

void ReportTestGroups(const RemoteMetadata& metadata, IRemoteConfigAnalytics& analytics) {
  for (const auto& each : metadata) {
    // A missing testGroup and an empty one are treated alike: neither is reported.
    const std::string group = each->Value()->testGroup.value_or("");
    if (!group.empty()) analytics.TestGroup(group);
  }
}
