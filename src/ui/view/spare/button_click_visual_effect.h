#pragma once

#include "platform/engine/motion/clip_player.h"
#include "toolkit/view/object_pool.h"

// A ring that spreads from the middle of a button, and goes back to its pool when it is hidden:
//   StartCoroutine(ButtonClickVisualEffect::Play(TakeButtonClickEffect(scope), button));
class ButtonClickVisualEffect : public PoolableObject {
 public:
  using PoolableObject::PoolableObject;

  static Routine Play(Ref<ButtonClickVisualEffect> self, Ref<Object> parent);  // hides it after

  void OnSpawn() override { isSpawned_ = true; }
  void OnDespawn() override { isSpawned_ = false; }
  void OnDisabled() override;

 private:
  Ref<ClipPlayer> animation_ = GetObject().Get<ClipPlayer>();
  bool isSpawned_ = false;
};

ButtonClickVisualEffect& TakeButtonClickEffect(Scope& scope);
