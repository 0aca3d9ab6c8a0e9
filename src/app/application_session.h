#pragma once

#include "app/game_context.h"
#include "app/initialization_requirements.h"
#include "base/error.h"
#include "base/event.h"
#include "base/task.h"
#include "persistence/game_reload.h"

class IFadeToBlackSceneTransition;

// One run of the game between two reloads: what is built over the loaded save.
class IGameSession : public IGameContextProvider {
 public:
  virtual Scope& GetScope() = 0;
  virtual IFadeToBlackSceneTransition& FadeToBlack() = 0;
};

// The start ended because this version of the game is too old.
class UnsupportedVersionException : public Error {
 public:
  using Error::Error;
};

// What lives as long as the program: the services, and the game session over them.
class IApplicationSession : public IGameReload {
 public:
  // The ordered start with its gates. After a success it is done at once; after a failure it runs
  // again from the beginning.
  virtual Task<> Initialize() = 0;
  virtual void InitializeGame() = 0;
  virtual IGameSession* GameSession() = 0;  // null: none is running

  virtual void AppRestart() = 0;  // asked for by the player whose start got stuck
  virtual void BeginAnew() = 0;   // or whose save is broken: it is kept beside the new one
  virtual std::string SaveFolder() const = 0;

  virtual bool IsQuitting() const = 0;
  bool isLoadingSceneLoading = false;   // written by the loading screen
  bool loadingSceneLoadedOnce = false;  // written by the loading screen: a first load is over
  bool isTooOld = false;  // this version of the game: the player is asked to update it

  Event<> OnReload;
  Event<bool> OnPause;  // true: to the background, after the save was written
  Event<> OnDispose;
  Event<> OnComponentsInitialized;
  Event<InitializationPauseError> OnInitializationPaused;
  Event<> OnInitializationResumed;
};
