#pragma once

#include "platform/engine/motion/bursts.h"
#include "platform/engine/scene/component.h"

// Plays the bursts of sprites on its object, and tells when they arrive:
//   <UIParticleImageManager sprite="coin" size="64" count="12"/>
class UIParticleImageManager : public Component {
 public:
  using Component::Component;

  Bursts& Particles() const { return *particles_; }

  Event<> OnParticleSystemStarted;
  Event<> OnParticleSystemStopped;
  Event<> OnFirstParticleFinished;
  Event<> OnLastParticleFinished;
  Event<> OnAnyParticleFinished;

  Ending Play(bool stopFirst = true);  // without: a run under way goes on
  void Stop() { particles_->Stop(); }

  // They hold from the next run on.
  void SetMainBurst(int count) { SetMainBurst(0, count); }
  void SetMainBurst(int time, int count) { SetAnyBurst(0, time, count); }
  void SetAnyBurst(int index, int time, int count) { particles_->SetBurst(index, time, count); }
  void RemoveBurst(int index) { particles_->RemoveBurst(index); }

  void SetSize(float startValue) { SetSize({startValue, startValue}); }
  void SetSize(Vec2 size) { GetObject().size = size; }
  void SetAttractorTarget(Object& target) { particles_->SetTarget(target); }
  void SetOriginPosition(Vec2 position) { GetObject().SetWorldCenter(position); }

  void Read(const Attributes& attributes) override;
  void OnCreated() override;

 private:
  void Pass(const Event<>& from, const Event<>& to);

  Ref<Bursts> particles_;
};
