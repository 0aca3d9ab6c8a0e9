#pragma once

#include <memory>

#include "app/game_context.h"
#include "app/map_scopes.h"
#include "platform/engine/scene/object.h"

class MapManager;
struct GameContextData;

// A map that cannot be built is told to the player as a failed start.
class GameContextModel : public IGameContextModel {
 public:
  GameContextModel(Scope& context, GameContextData& data, const MapInstallers& installers);
  ~GameContextModel() override;

  void Initialize(Object& parent) override;
  bool IsInitialized() const override { return isInitialized_; }
  ICoroutineRunner& CoroutineRunner() override { return *runner_; }
  Scope* MapScope() override;

 private:
  void HandleMapLoadComplete();
  void Try(const std::function<void()>& step);

  Scope& context_;
  GameContextData& data_;
  const MapInstallers installers_;
  Ref<Object> gameContext_;
  Ref<ICoroutineRunner> runner_;
  bool isInitialized_ = false;
  std::unique_ptr<MapManager> mapManager_;
  Subscriptions subscriptions_;
};

// For the scope of one map, which holds itself and the map's record.
void InstallGameContext(Scope& context);
