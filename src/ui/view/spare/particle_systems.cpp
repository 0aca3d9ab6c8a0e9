/*
 * Plays pooled particles at an object's centre and gives them back after they are hidden; also
 * starts or re-skins all bursts below a currency particle.
 */
#include "ui/view/spare/particle_systems.h"

#include "base/scope.h"

Routine PoolableParticleSystem::Play(Ref<PoolableParticleSystem> self, Ref<Object> at) {
  if (at) self->GetObject().SetWorldCenter(at->WorldCenter());
  self->GetObject().SetActive(true);
  co_await self->particles_->Play();
  if (self) self->GetObject().SetActive(false);
}

void PoolableParticleSystem::OnDespawn() {
  isSpawned_ = false;
  // Restores the default, so one user's choice doesn't carry over to the next.
  despawnOnDisable = true;
}

// Not at once: the tree is being walked.
void PoolableParticleSystem::OnDisabled() {
  if (!isSpawned_ || !despawnOnDisable || GetObject().IsDestroyed()) return;
  DelayCallByFrames(Service<ICoroutineRunner>(), 1, [self = Ref<PoolableParticleSystem>(this)] {
    // Despawn clears isSpawned_, so one given back during the wait isn't returned twice.
    if (self && self->isSpawned_) self->Despawn();
  });
}

void CurrencyParticle::Play() {
  for (Bursts* bursts : GetObject().Collect<Bursts>()) {
    // Activated first, so that a burst hidden in the template shows when it plays.
    bursts->GetObject().SetActive(true);
    bursts->Play();
  }
}

void CurrencyParticle::SetCurrencyParticlesSprite(std::string_view sprite) {
  for (Bursts* bursts : GetObject().Collect<Bursts>()) bursts->SetSprite(sprite);
}
