/*
 * Creates named pools under one shared parent and finds them again for GetView, which needs
 * SetupPool to have run for that name.
 */
#include "ui/view/poolable_ui_view.h"

#include "base/error.h"
#include "ui/view/persistent_ui_view.h"

PoolableMapUIViewFactory::PoolableMapUIViewFactory(const PersistentUIView& ui)
    : poolsParent_(ui.PoolsContainer()) {}

void PoolableMapUIViewFactory::SetupPool(const std::string& viewTemplate, std::string poolName,
                                         int poolSize) {
  if (poolName.empty()) poolName = viewTemplate;
  // The first setup wins: a later call with another template or size changes nothing.
  if (pools_.contains(poolName)) return;
  auto pool = std::make_unique<ObjectPool>(viewTemplate, 0, poolsParent_->AddChild(poolName));
  // Negative sizes also give the default, 10.
  pool->maxPoolSize = poolSize > 0 ? poolSize : kDefaultPoolSize;
  pools_.emplace(poolName, std::move(pool));
}

ObjectPool& PoolableMapUIViewFactory::Pool(std::string_view poolName) const {
  const auto pool = pools_.find(poolName);
  if (pool == pools_.end()) throw ArgumentError("there is no pool " + std::string(poolName));
  return *pool->second;
}
