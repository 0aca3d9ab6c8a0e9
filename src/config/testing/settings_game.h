/*
 * Runs the real remote settings against a backend in a temporary folder, with time moved by hand.
 * Start writes the config, lets the provider load it and initialises the settings; Wait drives
 * workers, main thread and coroutines in turn, so a test gets the same result without sleeping. A
 * SettingsMachine passed to one SettingsGame after another carries the files and preferences from
 * run to run.
 */
#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "base/coroutine_runner.h"
#include "base/main_thread.h"
#include "base/task_runner.h"
#include "base/testing/temporary_folder.h"
#include "config/add_settings.h"
#include "config/remote_config_analytics.h"
#include "config/remote_config_cache.h"
#include "config/remote_config_manager.h"
#include "config/remote_settings.h"
#include "platform/services/backend_app.h"
#include "platform/services/remote_config.h"
#include "platform/storage/preferences.h"
#include "platform/storage/resources.h"
#include "toolkit/player_prefs.h"
#include "toolkit/testing/manual_clock.h"
#include "toolkit/testing/test_connection.h"

class RecordingConfigAnalytics final : public IRemoteConfigAnalytics {
 public:
  void TestGroup(const std::string& group) override { testGroups.push_back(group); }
  void SendFirebaseError(int errorCode) override { errors.push_back(errorCode); }
  std::vector<std::string> testGroups;
  std::vector<int> errors;
};

// What outlives one run of the game: the backend and the device's own files, in an empty folder.
struct SettingsMachine {
  const TemporaryFolder folder;
  Preferences preferences;
};

// One run of everything that the settings stand on.
class SettingsGame {
 public:
  explicit SettingsGame(SettingsMachine& machine,
                        std::vector<std::string> assets = {"assets", "build/assets"},
                        std::unique_ptr<IRemoteConfigLoadingStrategyModel> strategy = nullptr)
      : resources_(std::move(assets)),
        playerPrefs_(machine.preferences),
        backend("test", machine.folder.Path("backend"), workers),
        service(workers, machine.folder.Path("device/config.json")),
        provider(service, analytics, connection, workers, playerPrefs_, calendar, runner_, &cache,
                 std::move(strategy)) {
    app.AddExisting(resources_);
    app.AddExisting(workers).As<ITaskRunner>();
    app.AddExisting(provider).As<IRemoteConfigProvider>();
    InstallConfig(app);
    provider.Initialize(backend);
  }

  // Lets time pass until everything that it sets going has come to an end.
  void Wait(double seconds = 0) {
    // The loop includes both ends: Wait(0) still runs one frame, and Wait(1) runs five, which
    // moves the clocks by 1.25 seconds.
    constexpr double kFrame = 0.25;
    for (double passed = 0; passed <= seconds; passed += kFrame) {
      time_.Advance(kFrame);
      calendar.Advance(TimeSpan::FromSeconds(kFrame));
      // Work hops between threads: a worker's result is handled on the main thread, which may wake
      // a coroutine, which may give the workers a new task. One round would leave such a chain
      // half done.
      for (int i = 0; i < 4; ++i) {
        workers.WaitUntilIdle();
        mainThread_.Drain();
        routines_.Step(RoutinePhase::Frame);
      }
    }
  }

  // As the application starts: throws what Initialize fails with.
  void Start(const std::string& config = "{}") {
    Fetch(config);
    const Task<> loading = Settings().Initialize();
    Wait();
    // Get rethrows a failure of Initialize, so LateInitialize runs only after a successful start.
    loading.Get();
    Settings().LateInitialize();
  }
  void Fetch(const std::string& config) {
    // Written first, so that the load that follows can find it.
    backend.Write("config.json", config);
    provider.LoadRemoteConfig();
    Wait();
  }

  RemoteSettings& Settings() { return app.Get<RemoteSettings>(); }

 private:
  // Members are built in the order of declaration, whatever the initialiser list says. The clock
  // comes before what it drives, and the provider after everything it is given.
  FrameClock time_;
  MainThread mainThread_{time_};
  RoutineScheduler routines_{time_};
  CoroutineRunner runner_{routines_, "settings"};
  Resources resources_;
  PlayerPrefs playerPrefs_;

 public:
  TaskRunner workers{mainThread_, 2};
  ManualDateTimeProvider calendar;
  TestConnection connection;
  RecordingConfigAnalytics analytics;
  GameRemoteConfigCacheManager cache;
  BackendApp backend;
  FirebaseRemoteConfigWrapper service;
  RemoteConfigManager provider;
  // Declared last and so destroyed first, while the objects that it was given with AddExisting are
  // still alive.
  Scope app{"application"};
};
