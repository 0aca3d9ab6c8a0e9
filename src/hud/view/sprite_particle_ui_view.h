#pragma once

#include <string_view>

#include "platform/engine/motion/bursts.h"
#include "toolkit/view/object_pool.h"
#include "ui/canvas_id.h"

// One burst of sprites that fly to a target, from the template "Hud/SpriteParticleUIView". It comes
// out of its pool hidden, and plays when it is shown.
class SpriteParticleUIView : public PoolableObject {
 public:
  using PoolableObject::PoolableObject;

  int CollectibleQuantityMultiplier() const { return 3; }  // particles for each level of an item
  Vec2 ParticleDefaultSize() const { return defaultSize_; }

  void SetParticleSprite(std::string_view sprite) { particles_->SetSprite(sprite); }
  void SetMainBurst(int count) { particles_->SetBurst(0, 0, count); }
  void SetSize(Vec2 size) { particles_->GetObject().size = size; }
  void SetLifetime(double seconds) { particles_->flight = seconds; }
  void SetOriginPosition(Vec2 place) { GetObject().SetWorldCenter(place); }  // of the screen
  void SetAttractorTarget(Object& target) { particles_->SetTarget(target); }
  void SetCanvasOrder(CanvasId canvasId);

  void Show() { GetObject().SetActive(true); }
  void Hide() { GetObject().SetActive(false); }
  void Play();  // from the start

  const Event<>& OnFirstParticleFinished() const { return particles_->OnFirstArrived; }
  const Event<>& OnLastParticleFinished() const { return particles_->OnLastArrived; }
  const Event<>& OnAnyParticleFinished() const { return particles_->OnArrived; }
  float ParticlesTime() const { return static_cast<float>(particles_->Time()); }
  float ParticlesDuration() const { return static_cast<float>(particles_->Duration()); }
  float ParticlesMaxLifeTime() const { return static_cast<float>(particles_->flight); }

  void OnSpawn() override;  // as its template says, whatever the last user has set
  void OnDespawn() override;
  void OnEnabled() override { Play(); }

 private:
  Part<Bursts> particles_{*this, "particles"};
  const Vec2 defaultSize_ = particles_->GetObject().size;
  const double defaultLifetime_ = particles_->flight;
};
