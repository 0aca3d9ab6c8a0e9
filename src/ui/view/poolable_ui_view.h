#pragma once

#include <map>
#include <memory>
#include <string>

#include "toolkit/view/object_pool.h"

class PersistentUIView;

// A row, card or tile that is used again: shown when it is taken, hidden when it is given back
// with Despawn.
class PoolableUIView : public PoolableObject {
 public:
  using PoolableObject::PoolableObject;

  void OnSpawn() override { GetObject().SetActive(true); }
  void OnDespawn() override { GetObject().SetActive(false); }
};

// The pools of such views, by name; one for the game session.
class PoolableMapUIViewFactory {
 public:
  static constexpr int kDefaultPoolSize = 10;

  explicit PoolableMapUIViewFactory(const PersistentUIView& ui);

  // Nothing happens when there is a pool of that name. Without a name it has that of the template.
  // It keeps `poolSize` idle views at most; 0 is the default.
  void SetupPool(const std::string& viewTemplate, std::string poolName = {}, int poolSize = 0);

  template <class T>
  T& GetView(Object& parent, std::string_view poolName) {  // throws when there is no such pool
    T& view = Pool(poolName).GetElement<T>();
    view.GetObject().SetParent(parent);
    return view;
  }

 private:
  ObjectPool& Pool(std::string_view poolName) const;

  Ref<Object> poolsParent_;
  std::map<std::string, std::unique_ptr<ObjectPool>, std::less<>> pools_;
};
