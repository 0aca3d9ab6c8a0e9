/*
 * Puts bursts on its object, or takes those already there, and raises their events again as its
 * own.
 */
#include "toolkit/view/spare/ui_particle_image_manager.h"

#include "platform/engine/scene/templates.h"

void UIParticleImageManager::Read(const Attributes& attributes) {
  GetObject().Add<Bursts>().Read(attributes);
}

void UIParticleImageManager::OnCreated() {
  particles_ = GetObject().Get<Bursts>();
  // Without a Read beforehand there may be no bursts yet, and Play and Stop rely on them.
  if (!particles_) particles_ = GetObject().Add<Bursts>();
  Pass(particles_->OnStarted, OnParticleSystemStarted);
  Pass(particles_->OnStopped, OnParticleSystemStopped);
  Pass(particles_->OnFirstArrived, OnFirstParticleFinished);
  Pass(particles_->OnLastArrived, OnLastParticleFinished);
  Pass(particles_->OnArrived, OnAnyParticleFinished);
}

void UIParticleImageManager::Pass(const Event<>& from, const Event<>& to) {
  // The lambda holds a reference to the event, so that event must outlive the subscription; those
  // passed in OnCreated are members of this component.
  Listen(from.Subscribe([&to] { to.Raise(); }));
}

Ending UIParticleImageManager::Play(bool stopFirst) {
  if (stopFirst) Stop();
  return particles_->Play();
}
