#pragma once

#include <memory>

#include "app/application_session.h"
#include "base/scope.h"
#include "persistence/map_id.h"
#include "platform/engine/scene/object.h"

struct Installers;

class GameSession : public IGameSession {
 public:
  GameSession(Scope& services, const Installers& installers);
  ~GameSession() override;  // tells everybody in their order; then the newest goes first

  void Initialize();
  void ChangeGameContext(MapId mapId);

  Scope& GetScope() override { return scope_; }
  IFadeToBlackSceneTransition& FadeToBlack() override;
  IGameContextModel* ActiveContext() override { return activeContext_; }

 private:
  void InstallSave();
  void HandlePause(bool isPaused);
  void SendAnalytics();

  const Installers& installers_;
  Scope scope_;
  Ref<Object> object_;  // below which everything of the session hangs
  std::unique_ptr<Scope> contextScope_;
  IGameContextModel* activeContext_ = nullptr;  // in that scope
  bool isInitialized_ = false;
  Subscription pauses_;
};
