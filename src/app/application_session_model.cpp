/*
 * Brings the services up and passes the gates before a game session may be built over them. Start
 * opens the save folder, builds the services, reads the save and the settings, then waits at each
 * gate in turn. Its outcome stays in start_, which Initialize hands out and HasStarted reads. A
 * failure is announced through OnInitializationPaused, and ForgetStart clears the way for another
 * try. What depends on the services is held in serviceSubscriptions_, apart from the subscriptions
 * that last as long as the session object.
 */
#include "app/application_session_model.h"

#include <fmt/format.h>

#include "ads/ad_manager_initialization.h"
#include "ads/app_tracking_transparency.h"
#include "analytics/analytics_manager.h"
#include "analytics/session_events.h"
#include "app/application_order.h"
#include "app/game_session.h"
#include "app/installers.h"
#include "app/start_order.h"
#include "app/start_times.h"
#include "app/view/privacy_consent_ui.h"
#include "app/view/version_validator_view.h"
#include "base/log.h"
#include "config/game_session_settings.h"
#include "config/remote_config_cache.h"
#include "config/settings_probation.h"
#include "online/cloud/sent_saves.h"
#include "online/firebase_crashlytics.h"
#include "online/firebase_manager.h"
#include "online/user.h"
#include "options/addresses.h"
#include "options/game_settings_model.h"
#include "persistence/persistence.h"
#include "persistence/persistence_file_manager.h"
#include "platform/engine/scene/scenes.h"
#include "platform/engine/scene/stage.h"
#include "platform/storage/preferences.h"
#include "toolkit/connection_verifier.h"
#include "toolkit/haptics.h"
#include "toolkit/pause_notifier.h"

ApplicationSession::ApplicationSession(Scope& application, const Installers& installers)
    : application_(application),
      installers_(installers),
      scenes_(application.Get<Scenes>()),
      stage_(application.Get<Stage>()),
      workers_(application.Get<ITaskRunner>()),
      persistence_(application.Get<IPersistence>()),
      saveFolder_(application.Get<PersistenceFileManager>()) {
  auto& shell = application.Get<Shell>();
  subscriptions_ += application.Get<IApplicationPauseNotifier>().OnLatePause.Subscribe(
      [this](bool isPaused) { HandlePause(isPaused); });
  subscriptions_ += shell.OnCloseAsked.Subscribe(
      [this](CloseRequest& request) { close_ = HoldBackClose(request.HoldBack("the save")); });
  // BrokenSave is left out, so a damaged save does not count against the settings. InitializeGame
  // raises Exception too, and so marks a start that had already succeeded as failed.
  subscriptions_ += OnInitializationPaused.Subscribe([this](InitializationPauseError error) {
    if (error == InitializationPauseError::Exception) HandleFailedStart();
  });
  subscriptions_ += shell.OnQuitting.Subscribe([this] { Quit(); });
  subscriptions_ += saveFolder_.OnDiskFull.Subscribe([this] {
    ShowAlert("Generic/disk_full_popup_title", "Generic/disk_full_popup_description");
  });
  subscriptions_ += saveFolder_.OnWriteFailed.Subscribe(
      [this] { ShowAlert("Generic/save_folder_title", "Generic/save_folder_description"); });
}

ApplicationSession::~ApplicationSession() { Quit(); }

// Callers share one start: while it runs or after it succeeded, they get the same task. Only a
// missing or failed one is begun again, with fresh services.
Task<> ApplicationSession::Initialize() {
  const bool isWanted = !start_.IsSet() || (start_.IsDone() && start_.Failure());
  if (isWanted) {
    ForgetStart();
    start_ = Start();
  }
  return start_;
}

Task<> ApplicationSession::Start() {
  try {
    co_await InitializeServices();
    co_await PassGates();
    FinishServicesStart(*services_);
    services_->Get<IConnectionVerifier>().EnableConnectionOptions();
    services_->Get<RemoteSettings>().LateInitialize();
    OnComponentsInitialized.Raise();
    ValidateVersion();
  } catch (const BrokenSaveError&) {
    LogException(std::current_exception(), "the start failed");
    OnInitializationPaused.Raise(InitializationPauseError::BrokenSave);
    // Thrown on so that start_ keeps the failure; Initialize and HasStarted both look for it
    // there.
    throw;
  } catch (...) {
    LogException(std::current_exception(), "the start failed");
    OnInitializationPaused.Raise(InitializationPauseError::Exception);
    throw;
  }
}

// What stands in its way here is something that the player can change.
void ApplicationSession::OpenSaveFolder() {
  // The folder stays open across restarts, as ForgetStart leaves the flag alone. It is set last,
  // so a failed attempt is made again by the next start.
  if (isSaveFolderOpen_) return;
  try {
    saveFolder_.Initialize();
  } catch (const FolderInUseError&) {
    ShowAlert("Generic/second_game_title", "Generic/second_game_description");
    throw;
  } catch (...) {
    ShowAlert("Generic/save_folder_title", "Generic/save_folder_description");
    throw;
  }
  application_.Get<Preferences>().Reload();  // until now they were another game's to change
  isSaveFolderOpen_ = true;
}

Task<> ApplicationSession::InitializeServices() {
  StepTimes times;
  times.Begin("the save folder");
  OpenSaveFolder();

  times.Begin("the services");
  // A child of the application's scope, made anew for each start. The stage's root points to it
  // until ForgetStart points it back.
  services_ = std::make_unique<Scope>("ApplicationServicesScope", &application_);
  stage_.Root().SetScope(services_.get());
  services_->AddExisting(*services_);
  services_->Add<Starts>();
  for (const auto& install : installers_.services) install(*services_);
  // The installers have had their say by now, and the listeners are attached before the save is
  // read, so they hear what happens during the reading.
  BuildServices(*services_);
  ListenToServices();

  times.Begin("the save");
  co_await persistence_.Initialize();
  // Needs the loaded version and the save's id, so it cannot come before persistence has been
  // initialized.
  TakeOverOldOptions();
  co_await application_.Get<SentSaves>().Load();
  services_->Get<IGameRemoteConfigCacheManager>().EvaluateVersions(persistence_.Version(),
                                                                   persistence_.LoadedVersion());
  times.Begin("the settings");
  co_await services_->Get<RemoteSettings>().Initialize();

  times.Begin("the services over the save");
  BuildServicesOverSave(*services_);
  auto& user = services_->Get<User>();
  services_->Get<AnalyticsManager>().SetUser(user);
  const auto& options = services_->Get<IGameSettingsModel>();
  user.isLinkWanted = [&options] { return options.PlatformAutoLogin(); };
  // Replaces the last known id, given to the crash reports in ListenToServices, once the player is
  // really connected.
  serviceSubscriptions_ += user.OnFirebaseAuthStateChange.Subscribe([this, &user](AuthState state) {
    if (state != AuthState::Connected) return;
    SessionEvents::Login(services_->Get<IAnalyticsManager>());
    services_->Get<IFirebaseManager>().Crashlytics().SetUserId(user.FirebaseId());
  });
  StartServices(*services_);
}

// Once for each old save, however often it is loaded before it is written anew.
void ApplicationSession::TakeOverOldOptions() {
  constexpr SemanticVersion kFirstMigrated = {0, 18, 0};
  constexpr SemanticVersion kHapticsVersion = {1, 30, 0};
  constexpr const char* kKey = "HapticsTakenOverWith";
  const SemanticVersion version = persistence_.LoadedVersion();
  // Takes versions from 0.18.0 up to, but not including, 1.30.0: 1.29.0 is taken over, while
  // 0.17.0 and 1.30.0 are left as they are.
  if (version < kFirstMigrated || version >= kHapticsVersion) return;
  auto& preferences = application_.Get<Preferences>();
  const std::string& save = persistence_.SaveFile()->model.id;
  if (preferences.GetString(kKey) == save) return;
  services_->Get<GameSettingsModel>().SplitBoardEffects();
  // Marked only after the split, so a split that throws is tried again at the next start.
  preferences.SetString(kKey, save);
}

void ApplicationSession::ListenToServices() {
  auto& requirements = services_->Get<IInitializationRequirementsModel>();
  serviceSubscriptions_ += requirements.OnInitializationPaused.Subscribe(
      [this](InitializationPauseError error) { OnInitializationPaused.Raise(error); });
  serviceSubscriptions_ +=
      requirements.OnInitializationResumed.Subscribe([this] { OnInitializationResumed.Raise(); });

  auto& settings = services_->Get<GameSettingsModel>();
  settings.SetReload([this] { Reload(); });
  serviceSubscriptions_ += settings.OnHapticsEnabledChange.Subscribe([this](bool isEnabled) {
    services_->Get<IHapticsManagerModel>().SetHapticsEnabled(isEnabled);
  });
  // The user is looked up when the id is asked for, not here, where the services over the save are
  // not built yet.
  settings.SetUserId([this] { return services_->Get<User>().FirebaseId(); });

  auto& crashReports = services_->Get<IFirebaseManager>().Crashlytics();
  const std::string userId = persistence_.GetLastKnownUserId();
  if (!userId.empty()) crashReports.SetUserId(userId);
  crashMetadata_["game_version"] = Device::Version();
  // A new start brings a new client, so everything noted so far is handed over again, including
  // what was set while there were no services.
  for (const auto& [key, value] : crashMetadata_) crashReports.AddMetadata(key, value);
}

// The gates stand in a row: one that does not finish holds back those after it, and one that
// throws fails the whole start.
Task<> ApplicationSession::PassGates() {
  StepTimes times;
  times.BeginGate("the advertisements");
  co_await services_->Get<IAdManagerInitializationModel>().Initialize();

  times.BeginGate("the connection, the clock and the settings");
  co_await services_->Get<IInitializationRequirementsModel>().Initialize();

  times.BeginGate("the player's consent to tracking");
  auto& consent = services_->Get<IAppTrackingTransparencyModel>();
  consent.Initialize();
  while (!consent.IsConsentDefined()) co_await workers_.Delay(0);

  times.BeginGate("the player's yes to two pages");
  co_await AskForPrivacyConsent();
}

Task<> ApplicationSession::AskForPrivacyConsent() {
  // Fetches the record from the save at each use, so no reference to it is held while the pages
  // are shown.
  const auto saved = [this]() -> PrivacyConsentData& {
    return *persistence_.SaveFile()->model.playerData->privacyConsent;
  };
  if (!PrivacyConsentUI::IsNeeded(services_->Get<Addresses>(), saved())) co_return;
  co_await PrivacyConsentUI::Show(*services_);
  saved().privacyConsentAgreed = true;
  co_await persistence_.Flush(false);  // who kills the game now is not asked again
}

// Applies only while the loading scene is there. A missing minimum counts as the zero version.
// With a minimum of 1.30.0, version 1.29.0 opens the view and fails the start.
void ApplicationSession::ValidateVersion() {
  if (!scenes_.IsLoaded("Loading")) return;
  const auto settings = services_->Get<IGameSessionSettings>().Value();
  const SemanticVersion minimum = settings->minimumVersion.value_or(SemanticVersion::ZeroVersion);
  const SemanticVersion version = persistence_.Version();
  if (version >= minimum) return;
  // Set before the throw, so whoever hears of the failed start can already tell the reason.
  isTooOld = true;
  services_->Get<SettingsProbation>().HandleUpdateAsked();
  services_->Get<VersionValidatorView>().Open();
  throw UnsupportedVersionException(
      fmt::format("Version {} is not supported. Minimum version is {}.", version.ToString(),
                  minimum.ToString()));
}

// The next one may have other settings.
void ApplicationSession::HandleFailedStart() {
  // HasStarted is false from here on, even if start_ succeeded, so the next reload builds the
  // services anew.
  hasFailed_ = true;
  if (!services_) return;
  // A start can fail before this service was added, hence the gentler lookup.
  if (auto* settings = services_->TryGet<SettingsProbation>()) settings->HandleFailedStart();
}

// The order matters: the start's coroutine and the subscriptions use the services, and the stage's
// root must not keep pointing to a scope that is gone. A game session has to be dropped
// beforehand, as CarryOut and Quit do.
void ApplicationSession::ForgetStart() {
  start_ = {};
  hasFailed_ = false;
  isTooOld = false;
  serviceSubscriptions_.Drop();
  stage_.Root().SetScope(&application_);
  services_ = nullptr;
}

// Kept in the map as well as sent, for the clients of later starts.
void ApplicationSession::SetCrashMetadata(const std::string& key, const std::string& value) {
  crashMetadata_[key] = value;
  if (services_) services_->Get<IFirebaseManager>().Crashlytics().AddMetadata(key, value);
}

IGameSession* ApplicationSession::GameSession() { return gameSession_.get(); }

void ApplicationSession::InitializeGame() {
  if (gameSession_) {
    LogError("[ApplicationSession] Multiple GameSession initialization denied.");
    return;
  }
  if (!HasStarted()) throw InvalidOperationError("the services have not started");
  StepTimes times;
  times.Begin("the game session");
  try {
    gameSession_ = std::make_unique<::GameSession>(*services_, installers_);
    gameSession_->Initialize();
    mapBuilt_ = gameSession_->ActiveContext()->OnInitialized.Subscribe(
        [this] { services_->Get<SettingsProbation>().HandleMapBuilt(); });
  } catch (...) {
    // Not thrown on: the event marks the start as failed. The session may stay half built until a
    // reload drops it, and until then a second call is denied.
    LogException(std::current_exception(), "the game session cannot start");
    OnInitializationPaused.Raise(InitializationPauseError::Exception);
  }
  SetCrashMetadata("loaded_version", persistence_.LoadedVersion().ToString());
}
