/*
 * Describes how the configuration is loaded and when later values take effect. A strategy carries
 * the options and two callbacks from its owner, one to activate fetched values and one to fetch.
 * After a later fetch the owner calls HandleRemoteFetch, and the strategy chooses what follows:
 * the base does nothing, the default activates at once.
 */
#pragma once

#include <functional>

#include "base/task.h"

// What keeps the configuration fresh after the start.
enum class AutomaticFetchStrategy { None = 0, UpdateListener = 2, TimerRoutine = 4, All = -1 };

// True as soon as one bit is shared. TimerRoutine against UpdateListener is 4 & 2 = 0, so false;
// All is -1 with every bit set and contains both ways.
constexpr bool Contains(AutomaticFetchStrategy strategy, AutomaticFetchStrategy desiredFlags) {
  return (static_cast<int>(strategy) & static_cast<int>(desiredFlags)) != 0;
}

struct RemoteConfigLoadingOptions {
  float fetchTimeoutLimit = 60;  // seconds
  float fetchDelayedThreshold = 15;
  bool activatePreviousFetched = true;
  bool fetchAndActivateOnStartup = true;
  AutomaticFetchStrategy automaticFetchStrategy = AutomaticFetchStrategy::TimerRoutine;
};

// Decides when values that were fetched after the start become current.
class IRemoteConfigLoadingStrategyModel {
 public:
  virtual ~IRemoteConfigLoadingStrategyModel() = default;
  virtual const RemoteConfigLoadingOptions& LoadingOptions() const = 0;
  virtual void HandleRemoteFetch() = 0;
  virtual void SetupActivateCallback(std::function<void()> callback) = 0;  // nobody waits for it
  virtual void SetupFetchHandler(std::function<Task<bool>()> handler) = 0;
};

class BaseRemoteConfigLoadingStrategyModel : public IRemoteConfigLoadingStrategyModel {
 public:
  void HandleRemoteFetch() override {}
  void SetupActivateCallback(std::function<void()> callback) override {
    activateCallback_ = std::move(callback);
  }
  void SetupFetchHandler(std::function<Task<bool>()> handler) override {
    fetchHandler_ = std::move(handler);
  }

 protected:
  // Needs SetupActivateCallback first, as calling an empty std::function throws.
  void DoActivate() { activateCallback_(); }

  std::function<void()> activateCallback_;
  std::function<Task<bool>()> fetchHandler_;
};

// At once.
class DefaultRemoteConfigLoadingStrategyModel final : public BaseRemoteConfigLoadingStrategyModel {
 public:
  const RemoteConfigLoadingOptions& LoadingOptions() const override { return options_; }
  void HandleRemoteFetch() override { DoActivate(); }

 private:
  RemoteConfigLoadingOptions options_;
};
