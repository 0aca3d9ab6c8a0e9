#pragma once

#include <string>
#include <vector>

#include "analytics/analytics.h"
#include "app/application_session.h"
#include "app/scene_transitions.h"
#include "app/view/install.h"
#include "base/feature.h"
#include "base/task.h"
#include "options/addresses.h"
#include "persistence/game_save_file.h"
#include "platform/engine/engine.h"
#include "platform/engine/shell/journey.h"
#include "toolkit/testing/seeded_random.h"
#include "toolkit/view/install.h"
#include "toolkit/view/splash_screen.h"
#include "ui/install.h"

// Keeps the names of what is reported.
class ReportedEvents : public IAnalyticsManager {
 public:
  // Ordinary and Firebase events share this list, so it shows the order in which they were sent.
  std::vector<std::string> names;

  using IAnalyticsManager::SendEvent;
  void SendEvent(std::string name, Sinks, Build) override { names.push_back(std::move(name)); }
  void SendFirebaseEvent(std::string name, AnalyticsParameters) override {
    names.push_back(std::move(name));
  }
  // Runs the callback at once, so that whatever it sends is in names when the call returns.
  void SendSafeEvent(const std::function<void()>& event) override { event(); }
  void LogException(const std::exception_ptr&, const std::string&) override {}
  bool CanSendEvents() const override { return true; }
  bool DebugCanSendEvents() const override { return true; }
  void SetDebugCanSendEvents(bool) override {}
  void SetDeveloperDetection(const IDeveloperDetectionModel&) override {}
  // There is nothing to hand out by reference, so a test that gets here fails instead of going on
  // with made-up figures.
  PlayStatistics& Statistics() override { throw InvalidOperationError("nobody plays"); }
};

// A map that is ready when the test says so.
class MapByHand : public IGameContextModel {
 public:
  void Initialize(Object&) override {}
  bool IsInitialized() const override { return isReady; }
  ICoroutineRunner& CoroutineRunner() override { throw InvalidOperationError("nothing runs here"); }
  Scope* MapScope() override { return nullptr; }

  bool isReady = false;
};

// The program behind the loading screen, one step at a time.
class SessionByHand : public IApplicationSession, public IGameSession {
 public:
  explicit SessionByHand(Scope& application) : application_(application) {}

  Task<> Initialize() override { return start.GetTask(); }
  void InitializeGame() override { isGameThere_ = true; }
  // The same object plays both sessions. It gives itself out as the game only after
  // InitializeGame, so callers see null until then, as they would before a game exists.
  IGameSession* GameSession() override { return isGameThere_ ? this : nullptr; }
  void Reload() override {}
  void ReloadWithNewSave(std::optional<GameSaveFile>) override {}
  void AppRestart() override { ++restarts; }
  void BeginAnew() override { ++newBeginnings; }
  std::string SaveFolder() const override { return saveFolder; }
  bool IsQuitting() const override { return false; }

  Scope& GetScope() override { return application_; }
  IFadeToBlackSceneTransition& FadeToBlack() override {
    return application_.Get<IFadeToBlackSceneTransition>();
  }
  IGameContextModel* ActiveContext() override { return &map; }

  // Initialize hands out this source's task: a start stays pending until the test settles it.
  TaskSource<> start;
  MapByHand map;
  int restarts = 0;
  int newBeginnings = 0;
  std::string saveFolder = "/home/dara/.local/share/duskward/GameSaves";

 private:
  Scope& application_;
  bool isGameThere_ = false;
};

Feature CharactersDoor();

// The real screens over a program that does nothing by itself.
class LoadingGame {
 public:
  explicit LoadingGame(Engine& engine) : application("application", &engine.scope) {
    // The stage gets the scope before anything is installed; the members registered below already
    // exist, as their initializers run before this body.
    engine.stage.Root().SetScope(&application);
    application.AddExisting(session).As<IApplicationSession>();
    application.AddExisting(analytics).As<IAnalyticsManager>();
    application.AddExisting(addresses);
    InstallUi(application);
    InstallSeededRandom(application);
    InstallMotionTools(application);
    InstallViews(application);
    InstallScreenParts(application);
    CharactersDoor().application(application);
    InstallLoadingScreen(application);
    // PrivacyConsentUI::Show looks for a scene of this same name.
    application.Get<SplashScreenSettings>().loadingScene = "Loading";
  }

  Scope application;
  // Keeps a reference to application, which therefore has to be declared before it.
  SessionByHand session{application};
  ReportedEvents analytics;
  Addresses addresses = {.supportMail = "help@game.test",
                         .storePage = "https://store.test/app?id={0}"};
};
