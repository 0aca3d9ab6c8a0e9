/*
 * Sets up the online part of a game for tests, with a backend in a local folder and time that
 * moves only on demand. TestDevice registers its own substitutes in a scope, lets InstallOnline
 * add the real account classes and then adds the manager they need. A test calls Start, lets time
 * pass and compares the recorded states and reports with what it expects.
 */
#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <vector>

#include "base/main_thread.h"
#include "base/scope.h"
#include "base/task_runner.h"
#include "config/game_session_settings.h"
#include "config/testing/fixed_settings.h"
#include "online/analytics.h"
#include "online/device_account.h"
#include "online/device_platform_auth_handler.h"
#include "online/firebase_auth_handler.h"
#include "online/firebase_manager.h"
#include "online/game_remote_functions.h"
#include "online/install.h"
#include "online/user.h"
#include "online/user_auth_handler.h"
#include "platform/services/analytics_service.h"
#include "platform/storage/preferences.h"
#include "toolkit/clocks.h"
#include "toolkit/player_prefs.h"
#include "toolkit/testing/test_connection.h"

// For tests: time that passes when the test says so, and workers that are waited for.
struct TestTime {
  // Each member is built on the one before it, so the order must stay.
  FrameClock clock;
  MainThread mainThread{clock};
  TaskRunner workers{mainThread, 2};

  void Pass(double seconds = 0) {
    constexpr double kStep = 0.125;
    // Results of the workers are ready before the first step, and each step ends only when the
    // work it started is done. That keeps the order of events the same in every run.
    workers.WaitUntilIdle();
    // Goes on in whole steps until the end is reached or passed: from zero, 0.3 seconds become
    // three steps, or 0.375. With 0 the clock stands still and only the workers are waited for.
    for (const double end = clock.RealTime() + seconds; clock.RealTime() < end;) {
      clock.Advance(kStep);
      mainThread.Drain();
      workers.WaitUntilIdle();
    }
  }
};

// Remembers everything that is reported, as texts.
class ReportList : public IFirebaseManagerAnalytics,
                   public IFirebaseMessagingAnalytics,
                   public IFirebaseAuthenticatorAnalytics,
                   public ICloudStorageAnalytics,
                   public IAnalyticsService {
 public:
  // In the order of the calls, whichever interface they came through.
  std::vector<std::string> list;

  void FirebaseModuleFail(DependencyStatus status) override {
    list.push_back("module fail " + std::string(NameOf(status)));
  }
  void SendFirebaseError(int code) override { list.push_back("error " + std::to_string(code)); }
  void OpenPushNotification(const std::string& id) override { list.push_back("opened " + id); }
  void SendPlatformAuthenticationError() override { list.push_back("platform error"); }
  void SendCloudStorageError(int code) override {
    list.push_back("storage error " + std::to_string(code));
  }
  void SendCloudStorageUploadError() override { list.push_back("backup failed"); }
  void SetAnalyticsCollectionEnabled(bool isEnabled) override {
    list.push_back(isEnabled ? "collection on" : "collection off");
  }
  void SetUserProperty(const std::string& name, const std::optional<std::string>& value) override {
    // A missing value stays distinct from an empty one, which leaves nothing after the equals
    // sign.
    list.push_back(name + "=" + value.value_or("(none)"));
  }
};

// A game with its own data folder, as far as the account needs one.
class TestDevice {
 public:
  // Without a calendar the machine's clock is used. A given one is kept by reference and has to
  // outlive the device.
  TestDevice(const std::string& dataFolder, const std::string& backendFolder,
             CloudSavesFactory cloudSaves = {}, const IDateTimeProvider* calendar = nullptr)
      : clock(calendar ? *calendar : realClock),
        store(dataFolder + "/preferences.json"),
        backend({"production", backendFolder}, time.workers) {
    std::filesystem::create_directories(dataFolder);
    app.AddExisting(time.workers).As<ITaskRunner>();
    app.AddExisting(prefs).As<IPlayerPrefs>();
    app.AddExisting(connection).As<IConnectionVerifier>();
    app.AddExisting(reports).As<IFirebaseAuthenticatorAnalytics>();
    app.AddExisting(settings).As<IGameSessionSettings>();
    InstallOnline(app, {}, std::move(cloudSaves));
    app.AddMadeBy<IFirebaseManager>([this](Scope& scope) {
      return FirebaseManager::Builder(backend, reports, connection, prefs)
          .WithAuth(scope.Get<DeviceAccount>(), clock)
          .WithCloudStorage()
          .WithCustomFunctions(scope.Get<GameRemoteFunctions>())
          .Build();
    });
    // This already fetches the User, ahead of Start, so that changes during the initialisation are
    // recorded too.
    subscriptions_ += Account().OnFirebaseAuthStateChange.Subscribe([this](AuthState state) {
      states.push_back(std::string(NameOf(state)) + " " + Account().FirebaseId());
    });
  }

  // For whom the account uses, and who uses its time.
  void End() {
    // The subscription goes first, because the event it belongs to is part of the User in the
    // scope. Afterwards app refers to nothing, so the accessors below must not be called any more.
    subscriptions_.Cancel();
    scope_.reset();
  }

  void Start() {
    Manager().Initialize();
    time.Pass();
  }

  IFirebaseManager& Manager() { return app.Get<IFirebaseManager>(); }
  IDevicePlatformAuthHandler& Platform() { return app.Get<IDevicePlatformAuthHandler>(); }
  IUserAuthHandler& AuthHandler() { return app.Get<IUserAuthHandler>(); }
  User& Account() { return app.Get<User>(); }

  const DateTimeProvider realClock;
  // Bound to realClock or to the caller's calendar, so it has to be declared after realClock.
  const IDateTimeProvider& clock;
  TestTime time;
  Preferences store;
  PlayerPrefs prefs{store};
  ReportList reports;
  TestConnection connection;
  FixedSettings<GameSessionSettings> settings{{}};
  LocalBackend backend;
  // Declared after the objects that are registered in it, so it is destroyed while they still
  // exist.
  std::optional<Scope> scope_{std::in_place, "TestDevice"};
  Scope& app = *scope_;
  std::vector<std::string> states;  // what the game was told, with the player's id at that moment

 private:
  // The last member and so the first to be destroyed, before the scope with the User it listens
  // to.
  Subscriptions subscriptions_;
};
