/*
 * Decides what each scope of the program contains. AllInstallers gathers functions into one list
 * per scope, with the basic ones first and those of the features after them, and the lists are run
 * later against the scope they belong to. Most of the functions register types or factories, to be
 * built from the scope when they are asked for. Some also fetch objects while they register, such
 * as Device, Resources or Starts, and these must already be in the scope or in one around it.
 */
#include "app/installers.h"

#include "analytics/analytics.h"
#include "analytics/install.h"
#include "analytics/local_analytics.h"
#include "analytics/session_time_model.h"
#include "app/application_session.h"
#include "app/board_order.h"
#include "app/configuration.h"
#include "app/features.h"
#include "app/game_context_model.h"
#include "app/initialization_requirements_model.h"
#include "app/map_persistence_manager_model.h"
#include "app/pause_manager.h"
#include "app/view/install.h"
#include "app/view/pause_manager_controller.h"
#include "base/starts.h"
#include "config/add_settings.h"
#include "config/remote_config_cache.h"
#include "config/remote_config_manager.h"
#include "config/settings_probation.h"
#include "devtools/save_states/developer_cloud_persistence.h"
#include "online/cloud/install.h"
#include "online/cloud/sent_saves.h"
#include "online/firebase_manager.h"
#include "online/game_remote_functions.h"
#include "online/install.h"
#include "options/addresses.h"
#include "options/developer_detection.h"
#include "options/game_settings_model.h"
#include "persistence/migrations/migrations.h"
#include "persistence/persistence.h"
#include "persistence/persistence_file_manager.h"
#include "persistence/string_cryptographer.h"
#include "platform/engine/shell/device.h"
#include "platform/engine/shell/shell.h"
#include "platform/services/desktop_notices.h"
#include "platform/services/own_ads.h"
#include "platform/services/remote_config.h"
#include "platform/services/test_store.h"
#include "toolkit/haptics.h"
#include "toolkit/player_prefs.h"
#include "toolkit/random.h"
#include "toolkit/resources_database.h"
#include "toolkit/time_formatter.h"
#include "toolkit/view/app_environment.h"
#include "toolkit/view/destroy_on_reload.h"
#include "toolkit/view/device_connection.h"
#include "toolkit/view/install.h"
#include "toolkit/view/localization.h"
#include "toolkit/view/view_registration.h"
#include "ui/view/persistent_ui_view.h"

namespace {

// Read from JSON through the field list, so another secret needs both a member and an entry there.
struct Secrets {
  std::string saveKey = {};

  static constexpr auto fields = Fields(Field{"saveKey", &Secrets::saveKey});
};

// Brings the reload to what is to go with it.
class ReloadSource : public IReloadSource {
 public:
  explicit ReloadSource(IApplicationSession& session)
      : reloads_(session.OnReload.Subscribe([this] { OnReload.Raise(); })) {}

 private:
  // The callback captures this, so the subscription is a member and ends with the source. As a
  // member of the derived class it is destroyed before the OnReload event in the base that it
  // raises.
  Subscription reloads_;
};

// Carries out how the game wants to be shown.
class WindowDisplay : public IDisplay {
 public:
  explicit WindowDisplay(Shell& shell) : shell_(shell) {}
  void Apply(const DisplaySettings& settings) override {
    shell_.SetFrameRate(settings.targetFrameRate);
    shell_.KeepDisplayAwake(settings.neverSleeps);
  }

 private:
  Shell& shell_;
};

// Takes the place of the desktop's notices where there is no desktop. It keeps nothing, so
// TakeBack returns an empty plan even after KeepForLater.
struct NoDesktop : IDesktopNotices {
  void Show(const DesktopNotice&) override {}
  void TakeAway() override {}
  void KeepForLater(NoticePlan) override {}
  NoticePlan TakeBack() override { return {}; }
};

// What is older than 0.18.0 cannot be brought up to date.
constexpr SemanticVersion kOldestSave = {0, 18, 0};

void InstallSave(Scope& application) {
  // Loaded during installation and not when a save is first read, so a missing file stops the
  // program here with a message that names it.
  const auto secrets = LoadRecord<Secrets>(application.Get<Resources>(), "Settings/secrets.json");
  if (!secrets) throw Error("there is no Settings/secrets.json with the key of the saves");
  const std::string folder = application.Get<Device>().DataFolder() + "/GameSaves";

  application.Add<PersistenceFileManager>().With(folder);
  application.Add<StringCryptographer>().With(secrets->saveKey);
  // The factory asks the application scope, so the migration gets the device's clock; the
  // session's network clock is registered further in and cannot be seen from here.
  application.AddMadeBy<IGameSaveMigration>([](Scope& scope) {
    return std::make_unique<GameSaveMigration>(
        AllMigrations({scope.Get<Resources>(), scope.Get<IEntropy>()}), kOldestSave,
        scope.Get<SemanticVersion>(), scope.Get<IDateTimeProvider>());
  });
  application.Add<Persistence>().As<IPersistence>();
  application.Add<SentSaves>();
}

void InstallProgram(Scope& application) {
  application.AddMadeBy<SemanticVersion>(
      [] { return std::make_unique<SemanticVersion>(Device::Version()); });
  application.Add<DateTimeProvider>().As<IDateTimeProvider>();  // the device's
  application.Add<TimeProvider>().As<ITimeProvider>();
  application.Add<RandomProvider>().As<IRandomProvider>();
  application.Add<SystemEntropy>().As<IEntropy>();
  application.Add<PlayerPrefs>().As<IPlayerPrefs>();
  application.Add<AppEnvironment>().As<IApplication>();
  application.Add<WindowDisplay>().As<IDisplay>();
  // Unlike the secrets, this file may be missing: the defaults of Addresses are used then.
  application.AddMadeBy<Addresses>([](Scope& scope) {
    const auto& assets = scope.Get<Resources>();
    return std::make_unique<Addresses>(
        LoadRecord<Addresses>(assets, "Settings/application.json").value_or(Addresses()));
  });
  application.Add<ReloadSource>().As<IReloadSource>();
  application.AddMadeBy<TimeFormatter>([](Scope& scope) {
    return std::make_unique<TimeFormatter>(
        DefaultTimeLocalizer(scope.Get<ILocalizationProvider>()));
  });
}

std::unique_ptr<IFirebaseManager> MakeBackendClient(Scope& services) {
  auto& workers = services.Get<ITaskRunner>();
  const std::string& dataFolder = services.Get<Device>().DataFolder();
  // Made ahead of the builder, which takes ownership of it through the move below.
  auto remoteConfig = std::make_unique<RemoteConfigManager>(
      services.Get<SettingsProbation>(), services.Get<IRemoteConfigAnalytics>(),
      services.Get<IConnectionVerifier>(), workers, services.Get<IPlayerPrefs>(),
      services.Get<IDateTimeProvider>(), services.Get<ICoroutineRunner>(),
      &services.Get<IRemoteConfigCacheManager>());
  // Staging keeps its data in a folder of its own, so it does not mix with the production backend,
  // whose folder InstallBackend chooses.
  const BackendOptions staging = {"staging", dataFolder + "/BackendStaging"};

  return FirebaseManager::Builder(services.Get<IBackend>(),
                                  services.Get<IFirebaseManagerAnalytics>(),
                                  services.Get<IConnectionVerifier>(), services.Get<IPlayerPrefs>())
      .WithAnalytics(services.Get<IAnalyticsService>())
      .WithAuth(services.Get<DeviceAccount>(), services.Get<IDateTimeProvider>())
      .WithCloudStorage()
      .WithCrashlytics()
      .WithFirestore()
      .WithInstallations()
      .WithMessaging(services.Get<IFirebaseMessagingAnalytics>(), true)
      .WithRemoteConfig(std::move(remoteConfig))
      .WithCustomFunctions(services.Get<GameRemoteFunctions>())
      .WithCustomStagingApp(staging)
      .Build();
}

// The id is taken by value because this is a coroutine: a reference could dangle once it is
// suspended, and the id is needed again after the co_await. The scope is a reference and has to
// outlive the task.
Task<UserCloudSaves> MakeAllCloudSaves(Scope& services, std::string firebaseId) {
  UserCloudSaves saves = co_await MakeCloudSaves(services, firebaseId);
  AddDeveloperFolders(services, firebaseId, saves);
  co_return saves;
}

void InstallBackend(Scope& services, const Configuration& configuration) {
  const std::string& dataFolder = services.Get<Device>().DataFolder();
  std::string backendFolder = configuration.backendFolder;
  // With no folder configured, the backend lies beside the other data: a data folder of /data
  // gives /data/Backend.
  if (backendFolder.empty()) backendFolder = dataFolder + "/Backend";
  std::vector<NtpServer> timeServers;
  for (const std::string& host : configuration.timeServers) timeServers.push_back({host});

  if (configuration.isDeveloper) services.Add<DeveloperMachine>();
  services.Add<ConnectionVerifier>().As<IConnectionVerifier>();
  services.Add<LocalBackend>().As<IBackend>().With(BackendOptions{"production", backendFolder});
  InstallAnalytics(services, dataFolder + "/analytics.jsonl");
  InstallCloudSaves(services);
  InstallOnline(services, std::move(timeServers), [&services](std::string firebaseId) {
    return MakeAllCloudSaves(services, std::move(firebaseId));
  });
  // Here dataFolder is a reference, but the capture copies the string, so the factory can run
  // after this function has returned. The [=] of the test store below copies the folder and the
  // whole configuration for the same reason.
  services.AddMadeBy<SettingsProbation>([dataFolder](Scope& scope) {
    auto& workers = scope.Get<ITaskRunner>();
    return std::make_unique<SettingsProbation>(
        std::make_unique<FirebaseRemoteConfigWrapper>(workers, dataFolder + "/remote-config.json"),
        dataFolder + "/settings-probation.json", scope.Get<SemanticVersion>(),
        scope.Get<IApplicationPauseNotifier>(), workers);
  });
  services.AddMadeBy<IFirebaseManager>(MakeBackendClient);
  // The provider is a module that belongs to the Firebase manager. A shared_ptr with an empty
  // owner points at it without ever deleting it, so it is valid only as long as the manager lives.
  services.AddMadeBy<IRemoteConfigProvider>([](Scope& scope) {
    auto& provider = scope.Get<IFirebaseManager>().GetModule<IRemoteConfigProvider>();
    return std::shared_ptr<IRemoteConfigProvider>(std::shared_ptr<void>(), &provider);
  });
  InstallConfig(services);
  services
      .AddMadeBy<TestStore>([=](Scope& scope) {
        // The store gets a callback and not a value, so each call asks for the connection as it is
        // then. The callback refers to the verifier in the scope, not to this local name, and
        // stays valid after the factory returns.
        const auto& connection = scope.Get<IConnectionVerifier>();
        return std::make_unique<TestStore>(
            dataFolder + "/test-store.json", StoreAnswer::Named(configuration.testStoreAnswer),
            [&connection] { return connection.HasConnection(); }, scope.Get<ITaskRunner>(),
            scope.Get<IEntropy>());
      })
      .As<IStoreService>();
  services
      .AddMadeBy<OwnAds>([answer = configuration.adNetworkAnswer](Scope& scope) {
        return std::make_unique<OwnAds>(scope.Get<ICoroutineRunner>(), scope.Get<IAdScreen>(),
                                        OwnAds::AnswerNamed(answer));
      })
      .As<IMaxSDK>();
  // An IDesktopNotices is registered in both cases, so its users need not ask whether there is a
  // desktop.
  if (configuration.hasDesktop) {
    services.Add<SessionBusNotices>().As<IDesktopNotices>().With(NoticeKeeperStart{
        dataFolder + "/Reminders.json", configuration.program, configuration.reminder});
  } else {
    services.Add<NoDesktop>().As<IDesktopNotices>();
  }
}

void InstallStart(Scope& services) {
  // One object under two interfaces, so whoever asks for the loading manager and whoever asks for
  // the pause manager share the same state.
  services.Add<PauseManagerModel>().As<IPauseManagerModel>().As<ILoadingManager>().WithExisting(
      services.Get<IApplicationPauseNotifier>());
  services.Add<InitializationRequirementsModel>().As<IInitializationRequirementsModel>();
  services.Add<GameSettingsModel>().As<IGameSettingsModel>().With(
      std::string(Languages::GetLanguageName(Device::Language())));

  Starts& starts = services.Get<Starts>();
  starts.Add<IFirebaseManager>();
  starts.Add<IConnectionVerifier>();
  starts.Add<IPauseManagerModel>();
  // The setting is applied after Initialize, so the player's choice has the last word on whether
  // haptics are on.
  starts.Add<IHapticsManagerModel>([](Scope& scope) {
    auto& haptics = scope.Get<IHapticsManagerModel>();
    haptics.Initialize();
    haptics.SetHapticsEnabled(scope.Get<IGameSettingsModel>().IsHapticsActive());
  });
}

void InstallSessionStart(Scope& session) {
  Starts& starts = session.Get<Starts>();
  // Hands the session's counters to the statistics of the analytics manager. GameSession reads the
  // same IAnalytics when it sends its figures on a pause.
  starts.Add<IAnalytics>([](Scope& scope) {
    scope.Get<IAnalyticsManager>().Statistics().SetCounters(scope.Get<IAnalytics>());
  });
  starts.Add<ISessionTimeModel>();

  AddLazyView<PauseManagerView>(session, "UI/PauseManagerView",
                                ContainerOf(&PersistentUIView::FullScreenUIContainer));
  session.Add<PauseManagerController>();
}

}  // namespace

Installers AllInstallers(const Configuration& configuration) {
  // The lambda for the backend holds its own copy of the configuration, so the lists can outlive
  // the object passed in.
  Installers all = {
      .application = {InstallProgram, InstallSave, InstallUi, InstallInput, InstallMotionTools,
                      InstallViews, InstallLoadingScreen},
      .services = {[configuration](Scope& services) { InstallBackend(services, configuration); },
                   InstallStart},
      .session = {InstallSessionStart},
      .context = {InstallGameContext},
      .map = {.models = {InstallMapGround, InstallMapPersistence}},
  };
  for (const Feature& feature : AllFeatures()) all.Add(feature);
  // Added after the features, so it stands behind the map models that they contribute.
  all.map.models.push_back(InstallBoardOrder);
  return all;
}

// Spreads a feature's installers over the lists. A feature fills just the slots it needs, and
// empty ones are skipped because calling an empty std::function throws. There is no slot for the
// context list: what a feature does for a map goes into the four lists of map.
void Installers::Add(const Feature& feature) {
  const auto add = [](List& list, Feature::Install install) {
    if (install) list.push_back(install);
  };
  add(application, feature.application);
  add(services, feature.services);
  add(session, feature.session);
  add(map.views, feature.mapViews);
  add(map.models, feature.mapModels);
  add(map.controllers, feature.mapControllers);
  add(map.uiControllers, feature.mapUiControllers);
}
