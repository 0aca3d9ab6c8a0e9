/*
 * Holds the start back in two phases, one after the other: first until there is a connection and a
 * synchronized clock, then until the remote config has been fetched. Both phases poll at the same
 * interval and have no limit of their own. A phase that announced a pause raises the resumed event
 * when it ends; one that went smoothly raises nothing.
 */
#include "app/initialization_requirements_model.h"

#include "analytics/system_events.h"
#include "app/pause_manager.h"
#include "base/task_runner.h"
#include "config/remote_config_provider.h"
#include "toolkit/connection_verifier.h"

InitializationRequirementsModel::InitializationRequirementsModel(
    const IConnectionVerifier& connectionVerifier, const IPauseManagerModel& pauseManager,
    IAnalyticsManager& analytics, const IRemoteConfigProvider& remoteConfig, ITaskRunner& workers)
    : connectionVerifier_(connectionVerifier),
      pauseManager_(pauseManager),
      analytics_(analytics),
      remoteConfig_(remoteConfig),
      workers_(workers) {}

Task<> InitializationRequirementsModel::Initialize() {
  co_await WaitForConnection();
  co_await WaitForRemoteConfig();
}

// The player is told of a missing connection only at the beginning, and once of a clock that gets
// no answer.
Task<> InitializationRequirementsModel::WaitForConnection() {
  // The reason announced last. It keeps a failing clock from being announced again at each poll,
  // and after the loop it tells whether there is a pause to resume from.
  std::optional<InitializationPauseError> error;
  const auto pause = [&](InitializationPauseError reason) {
    error = reason;
    OnInitializationPaused.Raise(reason);
    ReportFailure(reason);
  };

  if (!connectionVerifier_.HasConnection()) pause(InitializationPauseError::NoConnection);
  while (!connectionVerifier_.HasConnection() || pauseManager_.Status() != SyncStatus::Success) {
    const bool isClockFailing = pauseManager_.Status() == SyncStatus::Failure;
    if (isClockFailing && error != InitializationPauseError::ClockSyncFailure) {
      pause(InitializationPauseError::ClockSyncFailure);
    }
    co_await workers_.Delay(kPollInterval);
  }
  isConnectedAndSynchronized_ = true;
  if (error) {
    OnInitializationResumed.Raise();
    SystemEvents::GameReconnect(analytics_, *error);
  }
  isFailureReported_ = false;
}

void InitializationRequirementsModel::ReportFailure(InitializationPauseError error) {
  // One failure event for the whole wait. If NoConnection is followed by ClockSyncFailure, the
  // player is told of both, but only NoConnection is sent here, while the later reconnect event
  // carries ClockSyncFailure.
  if (isFailureReported_) return;
  isFailureReported_ = true;
  SystemEvents::GameConnectFail(analytics_, error);
}

Task<> InitializationRequirementsModel::WaitForRemoteConfig() {
  bool isTimedOut = false;
  while (!remoteConfig_.FetchSuccessfulDuringThisSession()) {
    // A timeout is announced once and does not end the loop, since a fetch may still succeed
    // later.
    if (!isTimedOut && remoteConfig_.IsFetchTimeOut()) {
      isTimedOut = true;
      OnInitializationPaused.Raise(InitializationPauseError::RemoteConfigFailure);
    }
    co_await workers_.Delay(kPollInterval);
  }
  isRemoteConfigAvailable_ = true;
  if (isTimedOut) OnInitializationResumed.Raise();
}
