/*
 * Takes one map from an empty object to play. Initialize() makes the root object and runner and
 * starts the load; the manager's event later leads to HandleMapLoadComplete(), which builds, marks
 * the map ready and begins play. Both steps run inside Try(), which turns an exception into a log
 * entry and a paused start.
 */
#include "app/game_context_model.h"

#include "app/application_session.h"
#include "app/map_manager.h"
#include "app/map_order.h"
#include "app/scene_transitions.h"
#include "base/log.h"
#include "persistence/game_context_data.h"
#include "platform/engine/scene/component.h"

GameContextModel::GameContextModel(Scope& context, GameContextData& data,
                                   const MapInstallers& installers)
    : context_(context), data_(data), installers_(installers) {}

GameContextModel::~GameContextModel() {
  // No load event may arrive during the teardown, and the manager goes before the object whose
  // runner it was given.
  subscriptions_.Drop();
  mapManager_ = nullptr;
  if (gameContext_) gameContext_->Destroy();
}

Scope* GameContextModel::MapScope() { return mapManager_ ? mapManager_->MapScope() : nullptr; }

void GameContextModel::Initialize(Object& parent) {
  gameContext_ = parent.AddChild("GameContext");
  runner_ = gameContext_->Add<Component>();
  Try([this] {
    mapManager_ = std::make_unique<MapManager>(context_, data_, *runner_, installers_);
    // Subscribed before LoadMap(). The callback can run after the outer Try() has returned, so it
    // needs its own.
    subscriptions_ +=
        mapManager_->OnMapLoaded.Subscribe([this] { Try([this] { HandleMapLoadComplete(); }); });
    mapManager_->LoadMap();
  });
}

void GameContextModel::HandleMapLoadComplete() {
  mapManager_->Build();
  mapManager_->Initialize();
  // Set before the event, so that listeners of OnInitialized find IsInitialized() true.
  isInitialized_ = true;

  // The loading screen fades out by itself.
  if (!context_.Get<IApplicationSession>().isLoadingSceneLoading) {
    context_.Get<IFadeToBlackSceneTransition>().FadeOut(1);
  }
  FinishMapStart(*MapScope());
  OnInitialized.Raise();
  BeginPlay(*MapScope());
}

void GameContextModel::Try(const std::function<void()>& step) {
  try {
    step();
  } catch (...) {
    LogException(std::current_exception(), "the map could not be built");
    context_.Get<IApplicationSession>().OnInitializationPaused.Raise(
        InitializationPauseError::Exception);
  }
}

void InstallGameContext(Scope& context) { context.Add<GameContextModel>().As<IGameContextModel>(); }
