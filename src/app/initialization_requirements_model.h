/*
 * Implements the gate over five services that it holds by reference, so they must outlive it and
 * the coroutines it has running. The two flags for what has been met start false and turn true as
 * their waits end, so IsInitializationPaused answers true from construction on, even if no pause
 * event was ever raised.
 */
#pragma once

#include "app/initialization_requirements.h"

class IAnalyticsManager;
class IConnectionVerifier;
class IPauseManagerModel;
class IRemoteConfigProvider;
class ITaskRunner;

class InitializationRequirementsModel : public IInitializationRequirementsModel {
 public:
  InitializationRequirementsModel(const IConnectionVerifier& connectionVerifier,
                                  const IPauseManagerModel& pauseManager,
                                  IAnalyticsManager& analytics,
                                  const IRemoteConfigProvider& remoteConfig, ITaskRunner& workers);

  Task<> Initialize() override;
  bool IsInitializationPaused() const override {
    return !isConnectedAndSynchronized_ || !isRemoteConfigAvailable_;
  }

 private:
  // The delay between two checks, shared by both waits.
  static constexpr double kPollInterval = 0.1;

  Task<> WaitForConnection();
  Task<> WaitForRemoteConfig();
  void ReportFailure(InitializationPauseError error);

  const IConnectionVerifier& connectionVerifier_;
  const IPauseManagerModel& pauseManager_;
  IAnalyticsManager& analytics_;
  const IRemoteConfigProvider& remoteConfig_;
  ITaskRunner& workers_;

  // What was met once stays met.
  bool isConnectedAndSynchronized_ = false;
  bool isRemoteConfigAvailable_ = false;
  // Set with the first failure sent and cleared when the connection wait ends.
  bool isFailureReported_ = false;
};
