#pragma once

#include <string_view>

#include "platform/engine/motion/bursts.h"
#include "toolkit/view/object_pool.h"

// A burst, its part "particles", that goes back to its pool when it has been hidden.
class PoolableParticleSystem : public PoolableObject {
 public:
  using PoolableObject::PoolableObject;

  static Routine Play(Ref<PoolableParticleSystem> self, Ref<Object> at = {});  // hides it after
  bool despawnOnDisable = true;

  void OnSpawn() override { isSpawned_ = true; }
  void OnDespawn() override;
  void OnDisabled() override;

 private:
  Part<Bursts> particles_{*this, "particles"};
  bool isSpawned_ = false;
};

// All bursts below it, with the picture of one currency.
class CurrencyParticle : public Component {
 public:
  using Component::Component;

  void Play();
  void SetCurrencyParticlesSprite(std::string_view sprite);
};
