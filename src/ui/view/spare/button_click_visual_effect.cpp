/*
 * Plays a pooled effect on a parent and hides it, which sends it back to its pool one frame later.
 */
#include "ui/view/spare/button_click_visual_effect.h"

#include "base/scope.h"

Routine ButtonClickVisualEffect::Play(Ref<ButtonClickVisualEffect> self, Ref<Object> parent) {
  Object& effect = self->GetObject();
  if (parent) effect.SetParent(*parent);
  effect.at = {};
  effect.SetActive(true);
  co_await self->animation_->Play();
  // The effect may have been destroyed while the animation played.
  if (self) self->GetObject().SetActive(false);
}

// Not at once: the tree is being walked.
void ButtonClickVisualEffect::OnDisabled() {
  if (!isSpawned_ || GetObject().IsDestroyed()) return;
  DelayCallByFrames(Service<ICoroutineRunner>(), 1, [self = Ref<ButtonClickVisualEffect>(this)] {
    // Checked again, because within that frame it may have been destroyed or already given back.
    if (self && self->isSpawned_) self->Despawn();
  });
}

ButtonClickVisualEffect& TakeButtonClickEffect(Scope& scope) {
  return ObjectPoolManager::Instance(scope)
      .GetOrCreatePool("ButtonClickVisualEffectPool", "UI/ButtonClickVisualEffect")
      .GetElement<ButtonClickVisualEffect>();
}
