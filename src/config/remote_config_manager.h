/*
 * Declares the manager that runs the loading of the remote configuration as coroutines on services
 * it borrows. LoadRemoteConfig leads to Load, which is built from Fetch and Activate. Later
 * fetches go through FetchForStrategy and leave the activation to the loading strategy. Running
 * tasks, the timer and the listener are held as members.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/coroutine_runner.h"
#include "base/date_time.h"
#include "base/task.h"
#include "config/remote_config_loading.h"
#include "config/remote_config_provider.h"
#include "config/remote_metadata.h"
#include "platform/services/firebase_module.h"

class IConnectionVerifier;
class IDateTimeProvider;
class IFirebaseRemoteConfig;
class IPlayerPrefs;
class IRemoteConfigAnalytics;
class IRemoteConfigCacheManager;
class ITaskRunner;

// Fetches the remote configuration at the start and once an hour, and brings it to all settings.
class RemoteConfigManager final : public IRemoteConfigProvider, public IFirebaseModule {
 public:
  // Keeps references and the plain cacheManager pointer, so all of these must outlive the manager.
  // Without a cacheManager no kept value is discarded; without a loadingStrategy the default one
  // is made.
  RemoteConfigManager(IFirebaseRemoteConfig& remoteConfig, IRemoteConfigAnalytics& analytics,
                      const IConnectionVerifier& connectionVerifier, ITaskRunner& workers,
                      IPlayerPrefs& playerPrefs, const IDateTimeProvider& clock,
                      ICoroutineRunner& runner, IRemoteConfigCacheManager* cacheManager = nullptr,
                      std::unique_ptr<IRemoteConfigLoadingStrategyModel> loadingStrategy = nullptr);
  ~RemoteConfigManager() override;

  void Initialize(BackendApp& app) override;

  bool FetchSuccessfulDuringThisSession() const override { return isFetched_; }
  bool IsFetchTimeOut() const override;
  bool IgnoreRemoteConfig() const override { return isIgnored_; }
  void SetIgnoreRemoteConfig(bool isIgnored) override;
  std::vector<std::string> AvailableParameterKeys() const override;
  void LoadRemoteConfig() override;  // again at any time
  std::shared_ptr<const void> TryGetRecord(const RemoteRecord& record, const std::string& key,
                                           bool succeedOnDefaultValue) const override;

 private:
  void Start(Task<> work);  // nobody waits for it; its failure is logged
  Task<> Watch(Task<> work);
  void ReportFailure(const std::exception_ptr& error, bool tellsThrottling);

  Task<> Load();
  Task<> FetchUntilSuccessful();
  // False when the fetch ended without success; nothing is activated then. Errors of both steps
  // pass through to the caller.
  Task<bool> FetchAndActivate();
  Task<bool> Fetch();
  Task<> FetchForStrategy();
  Task<> Activate();

  void SetupAutomaticFetch(AutomaticFetchStrategy strategy);
  static Routine FetchEveryHour(RemoteConfigManager& self);

  std::string TextOf(const std::string& key, bool succeedOnDefaultValue) const;

  IFirebaseRemoteConfig& remoteConfig_;
  IRemoteConfigAnalytics& analytics_;
  const IConnectionVerifier& connectionVerifier_;
  ITaskRunner& workers_;
  IPlayerPrefs& playerPrefs_;
  const IDateTimeProvider& clock_;
  IRemoteConfigCacheManager* const cacheManager_;  // may be null
  const std::unique_ptr<IRemoteConfigLoadingStrategyModel> loadingStrategy_;

  // Copy of the stored preference, read once in the constructor and then changed only together
  // with it.
  bool isIgnored_ = false;
  bool isFetched_ = false;
  DateTime fetchStart_;  // since when the start waits for the backend
  // Number of the latest activation that got as far as reading.
  int activations_ = 0;
  // Number of the latest activation whose values were stored. Those with a lower number are
  // dropped.
  int storedActivation_ = 0;
  const RemoteMetadata remoteMetadata_;  // made first: it follows the backend in any case
  // Members are destroyed in reverse order, so the listener, the tasks and the timer go before the
  // state they use. New state belongs above them.
  UniqueCoroutine timerRoutine_;
  std::vector<Task<>> underWay_;
  Subscription updates_;
};
