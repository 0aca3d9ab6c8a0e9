/*
 * Runs an engine with the user interface installed in an application scope and a session scope
 * below it, for tests that need screens but no game. The constructor starts the journey, which
 * calls Build to fill both scopes; from then on Get looks things up in the session. Analytics
 * events, sounds and logged warnings or errors are collected in public members for the tests to
 * look at.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "analytics/testing/recorded_events.h"
#include "base/log.h"
#include "base/starts.h"
#include "base/testing/temporary_folder.h"
#include "platform/engine/engine.h"
#include "platform/engine/shell/journey.h"
#include "sound/testing/recorded_sounds.h"
#include "toolkit/testing/seeded_random.h"
#include "toolkit/view/install.h"
#include "ui/closeable_ui_manager.h"
#include "ui/install.h"
#include "ui/view/persistent_ui_view.h"

// Stack, containers and widgets without a game around them.
class TestScreens {
 public:
  // The temporary folder is one of the asset folders, so a template written during a test can be
  // created by its name.
  explicit TestScreens(ShellSettings::Display display = ShellSettings::Display::None)
      : journey({.assetFolders = {folder_.Path(), "assets", "build/assets"}, .display = display},
                [this](Engine& engine) { return Build(engine); }) {
    journey.Start();
  }

  template <class T>
  T& Get() {
    return scopes_->session.Get<T>();
  }
  ICloseableUIManager& Stack() { return Get<ICloseableUIManager>(); }

  void WriteTemplate(const std::string& name, const std::string& xml) {
    folder_.Write(name + ".xml", xml);
  }

  // Made from this text, among the popups.
  template <class T>
  T& Make(const std::string& xml, bool isActive = true) {
    // A new number for each call, as in Made1 and Made2, so that a second text does not overwrite
    // the template of the first.
    const std::string name = "Made" + std::to_string(++made_);
    WriteTemplate(name, xml);
    return Get<Templates>().Create<T>(name, Get<PersistentUIView>().PopupsContainer(), isActive);
  }

  void Escape() {
    journey.GetEngine().input.Key(InputKey::Back);
    journey.Frames();
  }

  RecordedEvents analytics;
  RecordedSounds sounds;
  std::vector<std::string> errors;

 private:
  struct Scopes {
    explicit Scopes(Engine& engine) : stage(engine.stage), application("app", &engine.scope) {}
    ~Scopes() {
      session.Get<CloseableUIManager>().End();
      while (!stage.Root().Children().empty()) stage.Root().Children().back()->Destroy();
      stage.FreeDestroyed();
    }

    Stage& stage;
    Scope application;
    // Declared after its parent scope and therefore destroyed before it.
    Scope session{"session", &application};
  };

  std::shared_ptr<void> Build(Engine& engine) {
    auto scopes = std::make_shared<Scopes>(engine);
    scopes_ = scopes.get();
    engine.stage.Root().SetScope(&scopes->application);
    InstallUi(scopes->application);
    InstallSeededRandom(scopes->application);
    InstallMotionTools(scopes->application);
    InstallScreenParts(scopes->application);

    Scope& session = scopes->session;
    Object& game = engine.stage.Root().AddChild("game");
    game.anchorMax = {1, 1};
    game.SetScope(&session);
    session.AddExisting(game);
    session.AddExisting<ICoroutineRunner>(game.Add<Component>());
    session.AddExisting<IAnalyticsManager>(analytics);
    session.AddExisting<ISoundEffectsModel>(sounds);
    session.Add<Starts>();
    InstallScreenStack(session);
    // As a shared_ptr<void> it still runs the destructor of Scopes when the last owner lets go.
    return scopes;
  }

  TemporaryFolder folder_;
  LogListener log_{[this](const LogEntry& entry) {
    if (entry.level >= LogLevel::Warning) errors.push_back(entry.text);
  }};
  // Does not own: it is valid only as long as the pointer that Build returned is kept.
  Scopes* scopes_ = nullptr;
  int made_ = 0;

 public:
  Journey journey;  // ends first
};
