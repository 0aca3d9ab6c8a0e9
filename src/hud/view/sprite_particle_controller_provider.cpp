/*
 * Turns a burst request into a pooled view with its own record in bursts_, which holds the view,
 * the hold on the top bar and the subscriptions. Play fills the view, asks for the hold,
 * subscribes, and shows the view last, since showing it starts the particles. The last arrival
 * erases the record, gives the view back to the pool and then calls the requester.
 */
#include "hud/view/sprite_particle_controller_provider.h"

#include <utility>

#include "hud/view/sprite_particle_ui_view.h"
#include "hud/view/top_bar_raiser.h"
#include "ui/view/persistent_ui_view.h"

SpriteParticleControllerProvider::SpriteParticleControllerProvider(const PersistentUIView& ui,
                                                                   TopBarRaiser& topBar,
                                                                   ICoroutineRunner& runner)
    : topBar_(topBar),
      runner_(runner),
      container_(ui.GetObject().AddChild("SpriteParticleViewPool")),
      pool_("Hud/SpriteParticleUIView", 0, *container_) {}

SpriteParticleControllerProvider::~SpriteParticleControllerProvider() {
  bursts_.clear();  // first, so that nobody hears of their last arrivals
  if (container_) container_->Destroy();
}

void SpriteParticleControllerProvider::Play(SpriteBurst burst) {
  if (!burst.target) {
    // The Ref drops the call if the provider is gone by the time it is due.
    DelayCall(runner_, 0, [self = Ref(this), last = std::move(burst.onLastArrived)] {
      if (self && last) last();
    });
    return;
  }

  SpriteParticleUIView& view = TakeView(burst);
  const auto active = bursts_.insert(
      bursts_.end(), {view, topBar_.OnParticleEnabled(burst.origin, burst.target->WorldCenter())});
  active->subscriptions +=
      view.OnFirstParticleFinished().Subscribe([&view, first = std::move(burst.onFirstArrived)] {
        if (first)
          first(view.ParticlesTime(), view.ParticlesMaxLifeTime() + view.ParticlesDuration());
      });
  if (burst.onEachArrived) {
    active->subscriptions += view.OnAnyParticleFinished().Subscribe(std::move(burst.onEachArrived));
  }
  active->subscriptions += view.OnLastParticleFinished().Subscribe(
      [this, active, last = std::move(burst.onLastArrived)] {
        const Ref<SpriteParticleUIView> view = active->view;
        // The view is copied out first, because this destroys the record that holds it.
        bursts_.erase(active);
        if (view) view->Despawn();
        if (last) last();
      });
  view.Show();
}

// Overwrites only what the burst sets. The target must not be null, which Play has checked.
SpriteParticleUIView& SpriteParticleControllerProvider::TakeView(const SpriteBurst& burst) {
  auto& view = pool_.GetElement<SpriteParticleUIView>();
  view.SetParticleSprite(burst.sprite);
  if (burst.count) view.SetMainBurst(*burst.count);
  // Wins over a count set above: level 4 times the multiplier of 3 gives 12 sprites.
  if (burst.itemLevel) view.SetMainBurst(*burst.itemLevel * view.CollectibleQuantityMultiplier());
  if (burst.size) view.SetSize(*burst.size);
  if (burst.lifetime) view.SetLifetime(*burst.lifetime);
  if (burst.canvas) view.SetCanvasOrder(*burst.canvas);
  view.SetOriginPosition(burst.origin);
  view.SetAttractorTarget(*burst.target);
  return view;
}
