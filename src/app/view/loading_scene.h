#pragma once

#include "app/application_session.h"
#include "app/scene_transitions.h"
#include "app/view/context_change_transition.h"
#include "app/view/initialization_failure_popup.h"
#include "app/view/load_freeze_restart_prompt.h"
#include "base/coroutine_runner.h"
#include "platform/engine/scene/view.h"

class User;

// The scene that starts the game, and again after each reload. It goes when the map is there.
class LoadingScene : public View, public IContextChangeTransition {
 public:
  static constexpr double MINIMUM_TIME = 2;         // seconds, of the first load of the process
  static constexpr double BASE_MIN_FRAMERATE = 30;  // slower frames are no sign of a freeze
  static constexpr int SECONDS_TO_WAIT = 10;

  explicit LoadingScene(Object& object);

  Object& Canvas() const { return *canvas_; }  // for what must be seen above the loading screen

  // Told by the map that is being loaded.
  void SetupLoad(std::shared_ptr<const SceneLoad> load) override;
  void FinishLoading() override;

  void OnCreated() override { session_.isLoadingSceneLoading = true; }
  void OnStarted() override;

 private:
  void CreatePopups();

  // The way into the game.
  Routine Load();
  Routine InitializeGameSession();
  bool IsGameContextInitialized() const;
  void Leave();

  // What keeps the player from it.
  void HandleInitializationPaused(InitializationPauseError error);
  void HandleInitializationResumed();
  void UpdateUserIdPanel();
  void HandleContactSupportClicked();
  User* FindUser() const;

  // A load that does not get on.
  void StartLoadFreezeRoutine();
  Routine LoadFreezePreventionRoutine();
  Routine WaitLoadForSecondsFrameDependent();
  void PerformAppReload();

  IApplicationSession& session_;
  Part<ContextChangeTransition> contextChangeTransition_{*this, "contextChangeTransition"};
  Part<Object> canvas_{*this, "canvas"};
  Ref<InitializationFailurePopupUIView> initializationFailurePopup_;
  Ref<LoadFreezeRestartPromptUIView> loadFreezeRestartPrompt_;

  double loadStartTime_ = 0;
  bool areServicesThere_ = false;  // asked for earlier, they would be made too early
  bool listensToUser_ = false;
  int lastTriggeredError_ = 0;
  UniqueCoroutine loadRoutine_{*this};
  UniqueCoroutine loadFreezeRoutine_{*this};
  Subscription componentsInitialized_;  // until the freeze watch has begun
};
