/*
 * Brings one map to life and takes it down again. LoadMap opens the scene beside those already
 * there, Build fills the four nested scopes and makes what belongs in them, and Initialize starts
 * it. The order is fixed: Build needs the scene that LoadMap has found, and Initialize the scopes
 * that Build has made. The owner waits for OnMapLoaded between the first two.
 */
#include "app/map_manager.h"

#include <fmt/format.h>

#include "analytics/system_events.h"
#include "app/map_order.h"
#include "app/scene_transitions.h"
#include "base/coroutine_runner.h"
#include "base/log.h"
#include "base/starts.h"
#include "persistence/game_context_data.h"
#include "platform/engine/scene/scenes.h"
#include "toolkit/clocks.h"
#include "toolkit/view/scene_utils.h"

// The scene is named after the record's id: 3 gives "Map3".
MapManager::MapManager(Scope& context, const GameContextData& data, ICoroutineRunner& runner,
                       const MapInstallers& installers)
    : context_(context),
      runner_(runner),
      installers_(installers),
      sceneName_(fmt::format("{}{}", MAP_PREFIX, static_cast<int>(data.id))),
      scenes_(context.Get<Scenes>()) {}

// Newest first: what is seen of the map asks its scopes, and they ask those around them.
MapManager::~MapManager() {
  sceneLoaded_.Cancel();
  // After a Build that threw halfway there is nothing to end. The scopes are members, so they
  // outlive this body and still answer while the scene is destroyed.
  if (isBuilt_) End();
  if (!scene_) return;
  const Ref<Object> scene = scene_;
  scenes_.Unload(sceneName_);
  scene->Destroy();
}

// Called from the destructor, where an exception that escaped would end the program.
void MapManager::End() {
  try {
    EndMapModels(scopes_->models);
  } catch (...) {
    LogException(std::current_exception(), "the end of " + sceneName_);
  }
}

void MapManager::LoadMap() {
  if (scenes_.IsLoaded(kLoadingScene)) loadingScene_ = scenes_.Find(kLoadingScene);
  startLoadTime_ = context_.Get<IDateTimeProvider>().Now();
  // Subscribed before the load begins, so that the event cannot be missed. Other scenes raise it
  // too, hence the comparison.
  sceneLoaded_ = scenes_.OnSceneLoaded.Subscribe([this](const std::string& scene) {
    if (scene != sceneName_) return;
    sceneLoaded_.Cancel();
    OnMapLoaded.Raise();
  });
  const std::shared_ptr<SceneLoad> load = scenes_.Load(sceneName_, SceneMode::Beside);
  scene_ = scenes_.Find(sceneName_);
  if (IContextChangeTransition* bar = LoadingBar()) bar->SetupLoad(load);
}

void MapManager::Build() {
  scenes_.SetActive(sceneName_);
  scopes_ = std::make_unique<MapScopes>(context_);
  scene_->SetScope(&scopes_->uiControllers);

  const auto install = [](const MapInstallers::Installers& installers, Scope& scope) {
    for (const auto& installer : installers) installer(scope);
  };
  Scope& map = scopes_->views;
  map.AddExisting(runner_);
  // The starts of all four scopes are registered here, in the outermost one, so it must exist
  // before the first installer runs.
  map.Add<Starts>();
  install(installers_.views, map);
  StartMapViews(map);

  install(installers_.models, scopes_->models);
  BuildMapModels(scopes_->models);
  install(installers_.controllers, scopes_->controllers);
  BuildMapControllers(scopes_->controllers);
  install(installers_.uiControllers, scopes_->uiControllers);
  BuildMapUIControllers(scopes_->uiControllers);
  // Set last: until then MapScope() returns null.
  isBuilt_ = true;

  const TimeSpan loading = context_.Get<IDateTimeProvider>().Now() - startLoadTime_;
  SystemEvents::OnMainMapLoaded(context_.Get<IAnalyticsManager>(), loading.TotalSeconds());
}

void MapManager::Initialize() {
  StartMap(scopes_->uiControllers);
  if (IContextChangeTransition* bar = LoadingBar()) bar->FinishLoading();
}

IContextChangeTransition* MapManager::LoadingBar() const {
  return loadingScene_ ? FindRootObjectOfType<IContextChangeTransition>(*loadingScene_) : nullptr;
}
