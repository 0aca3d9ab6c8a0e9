#pragma once

#include <functional>
#include <memory>
#include <string>

#include "base/routine.h"
#include "platform/engine/scene/component.h"
#include "platform/engine/scene/object.h"
#include "platform/engine/scene/scenes.h"

// Loads a scene and shows it when it is ready, 0.2 s later at the earliest. `loadSetter` gets the
// load at once, to show its progress.
Routine LoadSceneAsync(Scenes& scenes, std::string sceneName,
                       std::function<void(std::shared_ptr<SceneLoad>)> loadSetter, SceneMode mode);

// The first that is shown, from the first root object on; null: none.
template <class T>
T* FindRootObjectOfType(const Object& scene) {
  for (const auto& root : scene.Children()) {
    if (T* found = root->InChildren<T>(false)) return found;
  }
  return nullptr;
}

// Screens clearly wider than 9:16.
bool IsTablet(float screenWidth, float screenHeight);
bool Approximately(float a, float b);  // less than 0.01 apart
