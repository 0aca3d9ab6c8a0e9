#pragma once

#include <memory>
#include <string>

#include "app/map_scopes.h"
#include "base/date_time.h"
#include "base/event.h"
#include "platform/engine/scene/object.h"

class ICoroutineRunner;
class IContextChangeTransition;
class Scenes;
struct GameContextData;

// Turns the record of a map into a running one.
class MapManager {
 public:
  MapManager(Scope& context, const GameContextData& data, ICoroutineRunner& runner,
             const MapInstallers& installers);
  ~MapManager();

  void LoadMap();
  Event<> OnMapLoaded;  // its scene is there, in a later frame

  void Build();       // all models and controllers; none of them has started
  void Initialize();  // starts them

  Scope* MapScope() { return isBuilt_ ? &scopes_->uiControllers : nullptr; }

 private:
  static constexpr const char* MAP_PREFIX = "Map";
  static constexpr const char* kLoadingScene = "Loading";

  IContextChangeTransition* LoadingBar() const;  // null: the map is loaded without one
  void End();

  Scope& context_;
  ICoroutineRunner& runner_;
  const MapInstallers& installers_;
  const std::string sceneName_;
  Scenes& scenes_;
  DateTime startLoadTime_;
  Ref<Object> loadingScene_;
  Ref<Object> scene_;
  std::unique_ptr<MapScopes> scopes_;
  bool isBuilt_ = false;
  Subscription sceneLoaded_;
};
