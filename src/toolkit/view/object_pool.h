#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "base/error.h"
#include "platform/engine/scene/view.h"
#include "toolkit/view/singleton_component.h"

class ObjectPool;

// The component of short-lived things that are used again: flying items, sparks, click effects.
// Whoever took one from its pool gives it back with Despawn.
class PoolableObject : public View {
 public:
  using View::View;
  virtual void Despawn();
  virtual void OnCreate(ObjectPool& pool) { pool_ = pool; }
  virtual void OnSpawn() = 0;
  virtual void OnDespawn() = 0;

 private:
  friend class ObjectPool;
  Ref<ObjectPool> pool_;
  bool isIdle_ = false;
};

// For templates that only need to be used again.
class BasicPoolableObject : public PoolableObject {
 public:
  using PoolableObject::PoolableObject;
  void OnSpawn() override {}
  void OnDespawn() override {}
};

// The idle copies of one template, last in, first out.
class ObjectPool : public Referable {
 public:
  ObjectPool(std::string objectTemplate, int preloadSize, Object& parent);

  // Neither shown nor placed: that is up to who takes it, or to its OnSpawn.
  PoolableObject& GetElement();
  template <class T>
  T& GetElement() {
    PoolableObject& element = GetElement();
    if (T* wanted = dynamic_cast<T*>(&element)) return *wanted;
    RestoreElement(element);
    throw InvalidOperationError(objectTemplate_ + " is not of the class asked for");
  }
  void RestoreElement(const Ref<PoolableObject>& element);  // a destroyed one is forgotten
  PoolableObject& CreateNew();

  int maxPoolSize = 0;  // what comes back while so many are idle is destroyed; 0: no limit

 private:
  const std::string objectTemplate_;
  std::vector<Ref<PoolableObject>> pool_;
  Ref<Object> parent_;
};

// All pools of a game by their names. Idle copies lie beside the screen.
class ObjectPoolManager : public SingletonComponent<ObjectPoolManager> {
 public:
  static constexpr const char* kName = "ObjectPoolManager";
  using SingletonComponent::SingletonComponent;

  Vec2 outOfBoundsPosition = {-999, 0};

  // The template and the size are for a new one.
  ObjectPool& GetOrCreatePool(const std::string& poolName, const std::string& objectTemplate,
                              int preloadSize = 0);
  // Throws when there is one of that name.
  ObjectPool& CreatePool(const std::string& poolName, const std::string& objectTemplate,
                         int preloadSize = 0);
  ObjectPool& GetPool(std::string_view poolName) const;  // throws when there is none

  void OnCreated() override;

 private:
  std::map<std::string, std::unique_ptr<ObjectPool>, std::less<>> pools_;
};
