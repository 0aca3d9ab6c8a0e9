/*
 * Declares the game's access to its backend modules, the manager that starts them and the builder
 * that puts them together. Callers add modules to the builder, build once, subscribe to the result
 * event and then call Initialize(). A module is looked up by its interface, so callers need not
 * know the class behind it. The manager owns the modules, but the services passed to the builder
 * are held by reference and must outlive it.
 */
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/event.h"
#include "base/scope.h"
#include "base/task.h"
#include "platform/services/backend.h"
#include "platform/services/firebase_module.h"

class AuthRemoteFunctions;
class DeviceAccount;
class FirebaseFunctions;
class IAnalyticsService;
class IConnectionVerifier;
class IDateTimeProvider;
class IFirebaseAuth;
class IFirebaseCrashlytics;
class IFirebaseFirestore;
class IFirebaseInstallations;
class IFirebaseManagerAnalytics;
class IFirebaseMessaging;
class IFirebaseMessagingAnalytics;
class IPlayerPrefs;
class IRemoteFunctions;

// The game's client of the backend: one module for each service.
class IFirebaseManager {
 public:
  virtual ~IFirebaseManager() = default;

  virtual void Initialize() = 0;
  Event<DependencyStatus> OnFirebaseDependenciesResult;  // once, when the start is over
  virtual DependencyStatus Status() const = 0;
  virtual bool IsCheckingDependencies() const = 0;
  // Becomes true after a failed start as well; Status() tells how it went.
  virtual bool HasCheckedDependencies() const = 0;
  // Already true while the modules are being initialised, before the event. Wait for the event, or
  // for HasCheckedDependencies(), before relying on them.
  bool Available() const { return Status() == DependencyStatus::Available; }

  // Developers may play on another backend; takes effect with the next start.
  virtual bool UseFirebaseDevelopmentInstance() const = 0;
  virtual void SetUseFirebaseDevelopmentInstance(bool isUsed) = 0;

  // The first module of that kind; throws when there is none.
  template <class Module>
  Module& GetModule() const;

  IFirebaseAuth& Auth() const;
  IFirebaseCrashlytics& Crashlytics() const;
  IFirebaseMessaging& Notifications() const;
  IFirebaseFirestore& Firestore() const;
  IFirebaseInstallations& Installations() const;

 protected:
  using Modules = std::vector<std::unique_ptr<IFirebaseModule>>;
  // Lets the GetModule() template search the modules without knowing the class that holds them.
  virtual const Modules& AllModules() const = 0;
};

class FirebaseManager : public IFirebaseManager {
 public:
  class Builder;
  ~FirebaseManager() override;

  void Initialize() override;
  DependencyStatus Status() const override { return status_; }
  bool IsCheckingDependencies() const override { return isCheckingDependencies_; }
  bool HasCheckedDependencies() const override { return hasCheckedDependencies_; }
  bool UseFirebaseDevelopmentInstance() const override;
  void SetUseFirebaseDevelopmentInstance(bool isUsed) override;

 private:
  // What the builder collects.
  struct Parts {
    IBackend& backend;
    IFirebaseManagerAnalytics& analytics;
    IPlayerPrefs& playerPrefs;
    // Needed only when the preference asks for the staging backend; the start then fails without
    // it.
    std::optional<BackendOptions> stagingApp = {};
    // Declared before the modules and so destroyed after them, because the auth handler refers to
    // it.
    std::unique_ptr<AuthRemoteFunctions> authFunctions = {};
    Modules modules = {};
    // Run in order after the event, and only if the backend is still available. The actions added
    // by the builder hold bare pointers to modules.
    std::vector<std::function<void()>> afterStart = {};
  };

  explicit FirebaseManager(Parts parts);
  const Modules& AllModules() const override { return parts_.modules; }

  Task<> Start();
  Task<DependencyStatus> CheckDependencies();
  void InitializeModules();
  BackendApp& ChooseApp();

  Parts parts_;
  // Anything but Available, so that nobody takes the backend for ready before the check has ended.
  DependencyStatus status_ = DependencyStatus::UnavailableOther;
  bool isCheckingDependencies_ = false;
  bool hasCheckedDependencies_ = false;
  Task<> start_;
};

// Collects the modules. They are initialised in the order in which they were added.
class FirebaseManager::Builder {
 public:
  Builder(IBackend& backend, IFirebaseManagerAnalytics& managerAnalytics,
          IConnectionVerifier& connectionVerifier, IPlayerPrefs& playerPrefs);
  // Defined in the source file, since destroying Parts needs the complete AuthRemoteFunctions.
  ~Builder();

  Builder& WithAnalytics(IAnalyticsService& service);
  Builder& WithAuth(DeviceAccount& deviceAccount, const IDateTimeProvider& clock);
  Builder& WithCloudStorage();
  Builder& WithCrashlytics();
  Builder& WithFirestore();
  Builder& WithInstallations();
  Builder& WithMessaging(IFirebaseMessagingAnalytics& analytics, bool tokenRegistrationOnInit);
  Builder& WithCustomFunctions(IRemoteFunctions& remoteFunctions);
  Builder& WithCustomStagingApp(BackendOptions stagingApp);
  // The other methods that add a module end up here, so the order of the builder calls is the
  // order of initialisation.
  Builder& WithModule(std::unique_ptr<IFirebaseModule> module);

  // Its LoadRemoteConfig() is called when everybody has heard that the backend is there.
  template <class RemoteConfigManager>
  Builder& WithRemoteConfig(std::unique_ptr<RemoteConfigManager> manager) {
    // The pointer is taken before the manager is moved away on the next line. It stays valid
    // because the module vector then owns that object.
    parts_.afterStart.push_back([config = manager.get()] { config->LoadRemoteConfig(); });
    return WithModule(std::move(manager));
  }

  std::unique_ptr<IFirebaseManager> Build();

 private:
  Parts parts_;
  // Not part of Parts, as only WithAuth() needs it.
  IConnectionVerifier& connectionVerifier_;
  FirebaseFunctions* functions_;  // one of the modules
};

template <class Module>
Module& IFirebaseManager::GetModule() const {
  for (const auto& module : AllModules()) {
    // Casts across from IFirebaseModule to an interface that is unrelated to it, which works
    // because the module's class derives from both. Asking for IFirebaseMessaging thus finds a
    // FirebaseMessaging. An entry that the destructor has already reset is null, casts to null and
    // is passed over.
    if (auto* found = dynamic_cast<Module*>(module.get())) return *found;
  }
  throw InvalidOperationError("Module " + std::string(NameOf<Module>()) +
                              " not set up in FirebaseManager");
}
