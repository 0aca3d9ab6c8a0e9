#pragma once

#include <map>

#include "platform/engine/scene/component.h"

class Scenes;
class Templates;

// Remembers the components that a game has only once.
class SingletonComponents {
 public:
  SingletonComponents(Stage& stage, Templates& templates, Scenes& scenes)
      : stage_(stage), templates_(templates), scenes_(scenes) {}

  Ref<Component>& Slot(TypeKey type) { return slots_[type]; }
  Object& SceneRoot() const;

  // From the template "Singletons/NAME", or an empty object of that name.
  Object& CreateObject(const std::string& name) const;
  void KeepAcrossLoads(Object& object) const;

 private:
  Stage& stage_;
  Templates& templates_;
  Scenes& scenes_;
  std::map<TypeKey, Ref<Component>> slots_;
};

// A component that a game has only once, such as its pools. It stands in a scene, or is made when
// somebody first asks for it, and stays when scenes go:
//   class ObjectPoolManager : public SingletonComponent<ObjectPoolManager> {
//    public:
//     static constexpr const char* kName = "ObjectPoolManager";
template <class T>
class SingletonComponent : public Component {
 public:
  using Component::Component;

  static T& Instance(Scope& scope) {
    auto& singletons = scope.Get<SingletonComponents>();
    Ref<Component>& slot = singletons.Slot(KeyOf<T>());
    if (!slot) slot = Find(singletons);
    T& instance = static_cast<T&>(*slot);
    SingletonComponent& self = instance;
    if (!std::exchange(self.isInitialized_, true)) self.Initialize();
    return instance;
  }

  // A second one takes its object away.
  void OnCreated() override {
    auto& singletons = Service<SingletonComponents>();
    singletons.KeepAcrossLoads(GetObject());
    const Ref<Component>& slot = singletons.Slot(KeyOf<T>());
    if (slot && slot.Get() != this) GetObject().Destroy();
  }

 protected:
  virtual void Initialize() {}  // before its first use

 private:
  static T& Find(const SingletonComponents& singletons) {
    if (T* found = singletons.SceneRoot().template InChildren<T>(false)) return *found;
    Object& object = singletons.CreateObject(T::kName);
    T* made = object.Get<T>();
    return made ? *made : object.Add<T>();
  }

  bool isInitialized_ = false;
};
