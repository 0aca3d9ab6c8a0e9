/*
 * Loads the remote configuration and hands it to the settings. By default, Load activates what an
 * earlier run fetched, fetches until one attempt succeeds, and then sets up the automatic fetches.
 * An activation collects the settings through OnFetchStart, has a worker read their texts and
 * stores the results afterwards. Work that nobody awaits goes through Start, which keeps the task
 * and logs its failure. Initialize comes before loading, because it gives the strategy its
 * callbacks.
 */
#include "config/remote_config_manager.h"

#include "base/log.h"
#include "base/task_runner.h"
#include "config/remote_config_analytics.h"
#include "config/remote_config_cache.h"
#include "platform/services/backend_app.h"
#include "platform/services/remote_config.h"
#include "toolkit/clocks.h"
#include "toolkit/colors.h"
#include "toolkit/connection_verifier.h"
#include "toolkit/player_prefs.h"
#include "toolkit/rich_text.h"

namespace {

constexpr const char* kIgnoreKey = "Firebase.RemoteConfig.IgnoreRemoteConfig";
constexpr double kSecondsBetweenAttempts = 0.5;
constexpr double kSecondsBetweenFetches = 3600;

bool IsThrottled(int code) { return code == static_cast<int>(FetchFailureReason::Throttled); }

// A code without a name in the enum is shown as its number.
std::string ReasonName(int code) {
  const std::string_view name = NameOf(static_cast<FetchFailureReason>(code));
  return name.empty() ? std::to_string(code) : std::string(name);
}

}  // namespace

RemoteConfigManager::RemoteConfigManager(
    IFirebaseRemoteConfig& remoteConfig, IRemoteConfigAnalytics& analytics,
    const IConnectionVerifier& connectionVerifier, ITaskRunner& workers, IPlayerPrefs& playerPrefs,
    const IDateTimeProvider& clock, ICoroutineRunner& runner,
    IRemoteConfigCacheManager* cacheManager,
    std::unique_ptr<IRemoteConfigLoadingStrategyModel> loadingStrategy)
    : remoteConfig_(remoteConfig),
      analytics_(analytics),
      connectionVerifier_(connectionVerifier),
      workers_(workers),
      playerPrefs_(playerPrefs),
      clock_(clock),
      cacheManager_(cacheManager),
      loadingStrategy_(loadingStrategy
                           ? std::move(loadingStrategy)
                           : std::make_unique<DefaultRemoteConfigLoadingStrategyModel>()),
      fetchStart_(clock.UtcNow()),
      remoteMetadata_(CreateRemoteMetadata(*this)),
      timerRoutine_(runner) {
  // Set only after remoteMetadata_ was made. Until here IgnoreRemoteConfig answers false, so the
  // metadata follows the backend even where the other settings stay local.
  isIgnored_ = playerPrefs.GetInt(kIgnoreKey) == 1;
}

RemoteConfigManager::~RemoteConfigManager() = default;

void RemoteConfigManager::Initialize(BackendApp& app) {
  try {
    remoteConfig_.Initialize(app);
  } catch (...) {
    LogError("Failed to create firebase Remote Config");
    throw;
  }
  // The callback returns nothing, so the activation it begins is handed to Start, which keeps it
  // alive and logs what goes wrong.
  loadingStrategy_->SetupActivateCallback([this] { Start(Activate()); });
  loadingStrategy_->SetupFetchHandler([this] { return Fetch(); });
}

bool RemoteConfigManager::IsFetchTimeOut() const {
  const float limit = loadingStrategy_->LoadingOptions().fetchTimeoutLimit;
  return clock_.UtcNow() - fetchStart_ > TimeSpan::FromSeconds(limit);
}

void RemoteConfigManager::SetIgnoreRemoteConfig(bool isIgnored) {
  playerPrefs_.SetInt(kIgnoreKey, isIgnored ? 1 : 0);
  playerPrefs_.Save();
  isIgnored_ = isIgnored;
}

std::vector<std::string> RemoteConfigManager::AvailableParameterKeys() const {
  return remoteConfig_.Keys();
}

void RemoteConfigManager::LoadRemoteConfig() { Start(Load()); }

void RemoteConfigManager::Start(Task<> work) {
  // Finished tasks are cleared here and not when they end. A task may call Start itself, as
  // FetchForStrategy does through the strategy; it is not done yet and so stays in the list.
  std::erase_if(underWay_, [](const Task<>& task) { return task.IsDone(); });
  underWay_.push_back(Watch(std::move(work)));
}

// Takes the task by value, so it lives as long as this coroutine. The error stops here, which lets
// Load go on after a failed activation.
Task<> RemoteConfigManager::Watch(Task<> work) {
  try {
    co_await work;
  } catch (...) {
    ReportFailure(std::current_exception(), false);
  }
}

// Rethrows to sort the error by its type. Throttling is always logged, but reaches the analytics
// only with tellsThrottling.
void RemoteConfigManager::ReportFailure(const std::exception_ptr& error, bool tellsThrottling) {
  try {
    std::rethrow_exception(error);
  } catch (const BackendError& failure) {
    LogError("Firebase error while loading RemoteConfig. ErrorCode: {}", ReasonName(failure.code));
    LogInfo("{}", failure.what());
    if (tellsThrottling || !IsThrottled(failure.code)) analytics_.SendFirebaseError(failure.code);
  } catch (...) {
    LogError("Error while loading RemoteConfig.");
    LogException(error, "loading the remote configuration");
  }
}

Task<> RemoteConfigManager::Load() {
  const RemoteConfigLoadingOptions& options = loadingStrategy_->LoadingOptions();
  // Old values that cannot be had must not keep the new ones away.
  if (options.activatePreviousFetched) co_await Watch(Activate());
  if (options.fetchAndActivateOnStartup) co_await FetchUntilSuccessful();
  SetupAutomaticFetch(options.automaticFetchStrategy);
  ReportTestGroups(remoteMetadata_, analytics_);
  LogInfo("{}", ToColor("Remote config applied", ColorPresets::Guacamole));
}

Task<> RemoteConfigManager::FetchUntilSuccessful() {
  fetchStart_ = clock_.UtcNow();
  std::string reported;  // an outage fails every half second: say so once
  while (true) {
    std::exception_ptr error;
    if (!connectionVerifier_.HasConnection()) {
      fetchStart_ = clock_.UtcNow();  // waiting for a connection never times out
    } else {
      LogInfo("Fetching remote config...");
      try {
        // False is a fetch that ended without success and without an error: nothing is reported,
        // and the next attempt follows after the pause.
        if (co_await FetchAndActivate()) break;
      } catch (...) {
        error = std::current_exception();
      }
    }
    // Compares with the last error reported, not with all of them: failures A, A, B, A are
    // reported as A, B, A.
    if (error && reported != Describe(error)) {
      reported = Describe(error);
      // Asks for the connection again, since it may have been lost during the fetch. Throttling is
      // told only if it is still there.
      ReportFailure(error, connectionVerifier_.HasConnection());
    }
    co_await workers_.Delay(kSecondsBetweenAttempts);
  }
  // Reached only after FetchAndActivate has returned true, so the activation is over before
  // anybody sees the flag.
  isFetched_ = true;
}

Task<bool> RemoteConfigManager::FetchAndActivate() {
  if (!co_await Fetch()) co_return false;
  co_await Activate();
  co_return true;
}

Task<bool> RemoteConfigManager::Fetch() {
  co_await remoteConfig_.FetchAsync();
  const bool isSuccessful = remoteConfig_.Info() == LastFetchStatus::Success;
  // Has to come before the activation. TextOf asks ShouldDiscardCache, and after an update of the
  // game the fresh values would be dropped along with the old ones.
  if (cacheManager_) cacheManager_->HandleFetchFinished(isSuccessful);
  co_return isSuccessful;
}

Task<> RemoteConfigManager::FetchForStrategy() {
  if (co_await Fetch()) loadingStrategy_->HandleRemoteFetch();
}

// Workers turn the texts into records. Then all settings change in one step, and only after that
// anybody hears of it.
Task<> RemoteConfigManager::Activate() {
  co_await remoteConfig_.ActivateAsync();
  // Activations can overlap while workers read. If number 2 stores its values first, number 1
  // later finds 1 < 2 and drops its own.
  const int activation = ++activations_;
  RemoteConfigObjects objects;
  OnFetchStart.Raise(&objects);

  // Nothing is awaited between the event and this loop, so the settings in the list still exist.
  // After the worker they have to be checked.
  std::vector<RemoteText> texts;
  for (const auto& object : objects) {
    texts.push_back({&object->Record(), object->Key(), TextOf(object->Key(), false)});
  }
  // The lambda holds its own copy of the texts, so the worker needs neither the settings nor the
  // locals of this coroutine.
  const auto reading = workers_.Run([texts] {
    std::vector<std::shared_ptr<const void>> values;
    for (const RemoteText& text : texts) values.push_back(ReadRemoteText(text));
    return values;
  });
  const auto values = co_await reading;
  if (activation < storedActivation_) co_return;  // newer values were faster
  storedActivation_ = activation;

  RemoteConfigObjects changed;
  for (size_t i = 0; i < objects.size(); ++i) {
    // During the reading a setting may have gone or switched to another key. Take gets the key
    // that was read and refuses it if it no longer matches.
    if (objects[i] && objects[i]->Take(texts[i].key, values[i])) changed.push_back(objects[i]);
  }
  for (const auto& object : changed) {
    // Checked once more, because a listener called earlier in this loop may have destroyed the
    // setting.
    if (object) object->OnValueChange.Raise();
  }
}

void RemoteConfigManager::SetupAutomaticFetch(AutomaticFetchStrategy strategy) {
  if (Contains(strategy, AutomaticFetchStrategy::UpdateListener)) {
    // Loading again assigns a new subscription in place of the old one, so an update is not
    // handled twice.
    updates_ = remoteConfig_.OnConfigUpdateListener.Subscribe([this](int errorCode) {
      // Zero means an update without an error. Nothing is fetched here; the strategy decides at
      // once whether to activate.
      if (errorCode == 0) return loadingStrategy_->HandleRemoteFetch();
      LogInfo("Error occurred while listening: {}", ReasonName(errorCode));
    });
  }
  if (Contains(strategy, AutomaticFetchStrategy::TimerRoutine)) {
    timerRoutine_.Start(FetchEveryHour(*this));
  }
}

Routine RemoteConfigManager::FetchEveryHour(RemoteConfigManager& self) {
  while (true) {
    // The wait comes first, as the start has normally just fetched. The fetch itself is not
    // awaited, so a slow one does not delay the next hour.
    co_await RealSeconds(kSecondsBetweenFetches);
    self.Start(self.FetchForStrategy());
  }
}

// An empty text stands for no value: the service is not available, the cache is to be discarded,
// the value is only a default and that is not wanted, or reading it failed.
std::string RemoteConfigManager::TextOf(const std::string& key, bool succeedOnDefaultValue) const {
  if (!remoteConfig_.Available()) return {};
  if (cacheManager_ && cacheManager_->ShouldDiscardCache()) return {};
  try {
    const RemoteConfigValue value = remoteConfig_.GetValue(key);
    const bool isWanted = succeedOnDefaultValue || value.source == ValueSource::RemoteValue;
    return isWanted ? value.text : std::string();
  } catch (...) {
    const std::exception_ptr error = std::current_exception();
    LogError("Firebase failed to get value! {}", key);
    LogError("Failed to get value from remote config. Key={} Value={} Exception={}", key, "",
             Describe(error));
    LogException(error, "reading the remote value " + key);
    return {};
  }
}

std::shared_ptr<const void> RemoteConfigManager::TryGetRecord(const RemoteRecord& record,
                                                              const std::string& key,
                                                              bool succeedOnDefaultValue) const {
  return ReadRemoteText({&record, key, TextOf(key, succeedOnDefaultValue)});
}
