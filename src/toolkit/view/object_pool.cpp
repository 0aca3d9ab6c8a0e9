/*
 * Lends out copies of a template and takes them back, so that they need not be made anew.
 * GetElement pops the idle copy that came back last or makes one, and Despawn leads to
 * RestoreElement, which parks the copy under the pool's own object. The flag isIdle_ has to agree
 * with the list: it is set before a copy is listed and cleared when it is taken.
 */
#include "toolkit/view/object_pool.h"

#include "base/log.h"
#include "platform/engine/scene/templates.h"

void PoolableObject::Despawn() {
  if (pool_) pool_->RestoreElement(this);
}

ObjectPool::ObjectPool(std::string objectTemplate, int preloadSize, Object& parent)
    : objectTemplate_(std::move(objectTemplate)), parent_(parent) {
  for (int i = 0; i < preloadSize; ++i) {
    PoolableObject& element = CreateNew();
    // Marked by hand, without OnDespawn, as it was never spawned; a Despawn before it is taken is
    // then refused.
    element.isIdle_ = true;
    pool_.push_back(element);
  }
}

PoolableObject& ObjectPool::GetElement() {
  Ref<PoolableObject> element;
  // Refs to copies that were destroyed while idle are empty by now and are dropped here.
  while (!element && !pool_.empty()) {
    element = pool_.back();
    pool_.pop_back();
  }
  if (!element) element = CreateNew();
  element->isIdle_ = false;
  element->OnSpawn();
  return *element;
}

void ObjectPool::RestoreElement(const Ref<PoolableObject>& element) {
  if (!element || !parent_) return;
  // The flag is set before OnDespawn runs, so a Despawn from inside OnDespawn ends here instead of
  // recursing.
  if (std::exchange(element->isIdle_, true)) {
    LogError("{} was given back twice", objectTemplate_);
    return;
  }
  element->OnDespawn();
  // OnDespawn may have destroyed the object.
  if (!element) return;
  Object& object = element->GetObject();
  if (maxPoolSize > 0 && std::ssize(pool_) >= maxPoolSize) return object.Destroy();
  pool_.push_back(element);
  object.SetParent(*parent_);
  object.at = {};
  object.SetActive(false);
}

PoolableObject& ObjectPool::CreateNew() {
  auto& element =
      parent_->GetScope().Get<Templates>().Create<PoolableObject>(objectTemplate_, *parent_);
  element.OnCreate(*this);
  return element;
}

void ObjectPoolManager::OnCreated() {
  SingletonComponent::OnCreated();
  GetObject().at = outOfBoundsPosition;
}

ObjectPool& ObjectPoolManager::GetOrCreatePool(const std::string& poolName,
                                               const std::string& objectTemplate, int preloadSize) {
  const auto known = pools_.find(poolName);
  return known == pools_.end() ? CreatePool(poolName, objectTemplate, preloadSize) : *known->second;
}

ObjectPool& ObjectPoolManager::CreatePool(const std::string& poolName,
                                          const std::string& objectTemplate, int preloadSize) {
  if (pools_.contains(poolName)) throw ArgumentError("there is a pool " + poolName + " already");
  Object& parent = GetObject().AddChild(poolName);
  // The right side is evaluated first, so a pool that fails to build leaves no null entry under
  // its name.
  return *(pools_[poolName] = std::make_unique<ObjectPool>(objectTemplate, preloadSize, parent));
}

ObjectPool& ObjectPoolManager::GetPool(std::string_view poolName) const {
  const auto known = pools_.find(poolName);
  if (known == pools_.end()) throw ArgumentError("there is no pool " + std::string(poolName));
  return *known->second;
}
