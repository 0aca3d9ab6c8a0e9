#pragma once

#include "toolkit/semantic_version.h"

// Decides whether values that an earlier run has fetched may be read.
class IRemoteConfigCacheManager {
 public:
  virtual ~IRemoteConfigCacheManager() = default;
  virtual bool ShouldDiscardCache() const = 0;
  virtual void HandleFetchFinished(bool success) = 0;
};

class IGameRemoteConfigCacheManager : public IRemoteConfigCacheManager {
 public:
  virtual void EvaluateVersions(const SemanticVersion& appVersion,
                                const SemanticVersion& loadedVersion) = 0;
};

// After an update of the game the values kept by the old version are ignored, until the first fetch
// has finished, with or without success.
class GameRemoteConfigCacheManager final : public IGameRemoteConfigCacheManager {
 public:
  bool ShouldDiscardCache() const override { return isOtherVersion_ && !hasFetched_; }
  void HandleFetchFinished(bool) override { hasFetched_ = true; }
  void EvaluateVersions(const SemanticVersion& appVersion,
                        const SemanticVersion& loadedVersion) override {
    if (appVersion != loadedVersion) isOtherVersion_ = true;
  }

 private:
  bool isOtherVersion_ = false;
  bool hasFetched_ = false;
};
