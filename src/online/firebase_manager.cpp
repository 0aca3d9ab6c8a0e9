/*
 * Builds the backend client from chosen modules and starts it. The builder gathers modules,
 * after-start actions and an optional staging app in one Parts value, which Build() moves into the
 * manager. Initialize() then runs a coroutine that checks the dependencies, initialises the
 * modules in order, announces the result and runs the actions. A failure on the way ends up in
 * status_ instead of leaving the coroutine, so subscribers hear of it through the same event.
 */
#include "online/firebase_manager.h"

#include "base/log.h"
#include "online/analytics.h"
#include "online/auth_remote_functions.h"
#include "online/cloud/firebase_cloud_storage.h"
#include "online/firebase_analytics.h"
#include "online/firebase_auth_handler.h"
#include "online/firebase_crashlytics.h"
#include "online/firebase_firestore.h"
#include "online/firebase_functions.h"
#include "online/firebase_messaging.h"
#include "toolkit/player_prefs.h"

namespace {
constexpr const char* kUseStagingApp = "UseFirebaseDevelopmentInstance";
}

// These lookups are defined here because GetModule() needs the complete interface type for its
// cast. They throw when the builder was not given such a module.
IFirebaseAuth& IFirebaseManager::Auth() const { return GetModule<IFirebaseAuth>(); }
IFirebaseCrashlytics& IFirebaseManager::Crashlytics() const {
  return GetModule<IFirebaseCrashlytics>();
}
IFirebaseMessaging& IFirebaseManager::Notifications() const {
  return GetModule<IFirebaseMessaging>();
}
IFirebaseFirestore& IFirebaseManager::Firestore() const { return GetModule<IFirebaseFirestore>(); }
IFirebaseInstallations& IFirebaseManager::Installations() const {
  return GetModule<IFirebaseInstallations>();
}

FirebaseManager::FirebaseManager(Parts parts) : parts_(std::move(parts)) {}

FirebaseManager::~FirebaseManager() {
  // The start goes first: its coroutine uses the modules and the other members, so it must not
  // outlive them.
  start_ = {};
  for (auto& module : parts_.modules) module = nullptr;  // in their order
}

// Read by ChooseApp() during a start, so a change made later leaves the running modules on their
// app.
bool FirebaseManager::UseFirebaseDevelopmentInstance() const {
  return parts_.playerPrefs.GetInt(kUseStagingApp) == 1;
}

void FirebaseManager::SetUseFirebaseDevelopmentInstance(bool isUsed) {
  parts_.playerPrefs.SetInt(kUseStagingApp, isUsed ? 1 : 0);
}

// The task is kept in a member so that the coroutine lives on after this call returns.
void FirebaseManager::Initialize() { start_ = Start(); }

Task<> FirebaseManager::Start() {
  isCheckingDependencies_ = true;
  status_ = co_await CheckDependencies();
  if (Available()) {
    InitializeModules();
  } else {
    LogWarning("Failed to fix firebase dependencies. Status={}", NameOf(status_));
    // Told only when the check itself fails. A module that fails later shows up in the log, in
    // status_ and in the event.
    parts_.analytics.FirebaseModuleFail(status_);
  }
  // Both flags change before the event is raised, so a subscriber that asks the manager sees a
  // finished start.
  isCheckingDependencies_ = false;
  hasCheckedDependencies_ = true;
  OnFirebaseDependenciesResult.Raise(status_);
  // Asked a second time because InitializeModules() may have replaced Available by
  // UnavailableInvalid.
  if (!Available()) co_return;
  for (const auto& action : parts_.afterStart) action();
}

// Turns an exception into UnavailableOther, so that Start() still gets as far as the event.
Task<DependencyStatus> FirebaseManager::CheckDependencies() {
  try {
    co_return co_await parts_.backend.CheckAndFixDependencies();
  } catch (...) {
    LogException(std::current_exception(), "check of the backend's dependencies");
  }
  co_return DependencyStatus::UnavailableOther;
}

// One that fails takes the backend away, and everybody who waits for it is told.
void FirebaseManager::InitializeModules() {
  try {
    // Inside the try block, so a missing staging app is handled like a module that fails.
    BackendApp& app = ChooseApp();
    // The first module that throws ends the loop. Those before it stay initialised, those after it
    // never see the app.
    for (const auto& module : parts_.modules) module->Initialize(app);
  } catch (...) {
    status_ = DependencyStatus::UnavailableInvalid;
    LogException(std::current_exception(), "start of the backend's modules");
  }
}

BackendApp& FirebaseManager::ChooseApp() {
  if (!UseFirebaseDevelopmentInstance()) return parts_.backend.DefaultApp();
  if (!parts_.stagingApp) throw InvalidOperationError("there is no staging app");
  LogInfo("Using staging firebase app");
  return parts_.backend.GetApp(*parts_.stagingApp);
}

FirebaseManager::Builder::Builder(IBackend& backend, IFirebaseManagerAnalytics& managerAnalytics,
                                  IConnectionVerifier& connectionVerifier,
                                  IPlayerPrefs& playerPrefs)
    : parts_{backend, managerAnalytics, playerPrefs}, connectionVerifier_(connectionVerifier) {
  // Added before the caller can add anything, so the functions are initialised ahead of every
  // other module. Clients that wait for them are therefore served before the modules that may use
  // those clients.
  auto functions = std::make_unique<FirebaseFunctions>();
  functions_ = functions.get();
  WithModule(std::move(functions));
}

FirebaseManager::Builder::~Builder() = default;

FirebaseManager::Builder& FirebaseManager::Builder::WithModule(
    std::unique_ptr<IFirebaseModule> module) {
  parts_.modules.push_back(std::move(module));
  return *this;
}

FirebaseManager::Builder& FirebaseManager::Builder::WithAnalytics(IAnalyticsService& service) {
  auto analytics = std::make_unique<FirebaseAnalytics>(service);
  // Put at the front, so collection is switched on before the remote config is loaded, even if
  // WithRemoteConfig() was called earlier. The bare pointer stays valid because the module vector
  // takes over the same object.
  parts_.afterStart.insert(parts_.afterStart.begin(), [analytics = analytics.get()] {
    analytics->SetAnalyticsCollectionEnabled(true);
  });
  return WithModule(std::move(analytics));
}

FirebaseManager::Builder& FirebaseManager::Builder::WithAuth(DeviceAccount& deviceAccount,
                                                             const IDateTimeProvider& clock) {
  // Created before the handler, which is given a reference to it. It is no module itself, so Parts
  // owns it separately.
  parts_.authFunctions = std::make_unique<AuthRemoteFunctions>();
  WithModule(std::make_unique<FirebaseAuthHandler>(connectionVerifier_, parts_.analytics,
                                                   *parts_.authFunctions, deviceAccount, clock));
  return WithCustomFunctions(*parts_.authFunctions);
}

FirebaseManager::Builder& FirebaseManager::Builder::WithCloudStorage() {
  return WithModule(std::make_unique<FirebaseCloudStorage>());
}

FirebaseManager::Builder& FirebaseManager::Builder::WithCrashlytics() {
  return WithModule(std::make_unique<FirebaseCrashlytics>());
}

FirebaseManager::Builder& FirebaseManager::Builder::WithFirestore() {
  return WithModule(std::make_unique<FirebaseFirestore>());
}

FirebaseManager::Builder& FirebaseManager::Builder::WithInstallations() {
  return WithModule(std::make_unique<FirebaseInstallations>());
}

FirebaseManager::Builder& FirebaseManager::Builder::WithMessaging(
    IFirebaseMessagingAnalytics& analytics, bool tokenRegistrationOnInit) {
  return WithModule(std::make_unique<FirebaseMessaging>(analytics, tokenRegistrationOnInit));
}

FirebaseManager::Builder& FirebaseManager::Builder::WithCustomFunctions(
    IRemoteFunctions& remoteFunctions) {
  // There is no service yet while building, so the client waits in the module's list and has to
  // live until the manager has started.
  functions_->SetupRemoteFunctions(remoteFunctions);
  return *this;
}

FirebaseManager::Builder& FirebaseManager::Builder::WithCustomStagingApp(
    BackendOptions stagingApp) {
  parts_.stagingApp = std::move(stagingApp);
  return *this;
}

std::unique_ptr<IFirebaseManager> FirebaseManager::Builder::Build() {
  // Moves the parts out, which leaves the builder spent. The constructor is private, so
  // make_unique could not call it.
  return std::unique_ptr<IFirebaseManager>(new FirebaseManager(std::move(parts_)));
}
