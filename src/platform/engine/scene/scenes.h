#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "base/coroutine_runner.h"
#include "base/event.h"
#include "platform/engine/scene/object.h"

class Resources;
class Templates;

enum class SceneMode { Instead, Beside };  // of all others, or with them

// A scene that is being loaded. Its objects are made hidden, a part in each frame.
class SceneLoad {
 public:
  static constexpr float kReady = 0.9f;

  // Made false, it waits at a progress of 0.9 until it is true again.
  bool allowsActivation = true;

  float Progress() const { return progress_; }  // 1: shown
  bool IsDone() const { return isDone_; }       // shown, or unloaded before

 private:
  friend class Scenes;
  float progress_ = 0;
  bool isDone_ = false;
};

// The parts into which the game's world is cut. A scene is an object as large as the screen; its
// children are the scene's root objects. What stands in assets/Scenes/NAME.xml is its one root
// object, or a list of templates:
//
//   <Scene>
//     <MapView/>
//     <MapScreens/>
//   </Scene>
class Scenes {
 public:
  Scenes(Stage& stage, RoutineScheduler& routines, Templates& templates,
         const Resources& resources);

  // Throws when there is no such scene. It is there in a later frame.
  std::shared_ptr<SceneLoad> Load(const std::string& name, SceneMode mode = SceneMode::Instead);
  Object& CreateEmpty(const std::string& name);
  // Its objects go at the end of the frame, `done` is called in the next one. Nothing when there is
  // no such scene.
  void Unload(std::string_view name, std::function<void()> done = {});

  Object* Find(std::string_view name) const;  // also one that is still being loaded
  bool IsLoaded(std::string_view name) const;

  // The scene to which new objects belong; an empty one when nothing was loaded yet.
  Object& Active();
  bool SetActive(std::string_view name);  // false: not loaded
  Object& AddObject(std::string name) { return Active().AddChild(std::move(name)); }

  // It belongs to no scene any more and stays when they go.
  void KeepAcrossLoads(Object& object);

  Event<std::string> OnSceneLoaded;  // its objects are shown, but were not updated yet

 private:
  struct Entry {
    Ref<Object> scene;
    bool isLoaded;
  };

  Object& AddScene(const std::string& name, bool isLoaded);
  const Entry* FindEntry(std::string_view name) const;
  std::vector<std::string> ListParts(const std::string& name) const;
  Routine Build(std::shared_ptr<SceneLoad> load, Ref<Object> scene, std::vector<std::string> parts,
                SceneMode mode);
  void Show(Object& scene, SceneMode mode);

  Stage& stage_;
  Templates& templates_;
  const Resources& resources_;
  std::vector<Entry> scenes_;
  Ref<Object> active_;
  Ref<Object> kept_;
  CoroutineRunner runner_;
};
