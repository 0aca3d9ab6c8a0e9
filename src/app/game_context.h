#pragma once

#include "base/event.h"

class ICoroutineRunner;
class Object;
class Scope;

// One playable map with everything that belongs to it.
class IGameContextModel {
 public:
  virtual ~IGameContextModel() = default;

  virtual void Initialize(Object& parent) = 0;  // begins to load the map's scene
  virtual bool IsInitialized() const = 0;
  virtual ICoroutineRunner& CoroutineRunner() = 0;
  virtual Scope* MapScope() = 0;  // with all models and controllers; null until the scene is there

  Event<> OnInitialized;  // once, when the map is ready
};

class IGameContextProvider {
 public:
  virtual ~IGameContextProvider() = default;
  virtual IGameContextModel* ActiveContext() = 0;  // null: none yet
  Event<> OnGameContextChange;
};
