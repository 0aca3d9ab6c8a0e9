/*
 * Resets a burst view as it leaves and enters the pool, so that a size, lifetime or canvas set by
 * one user does not reach the next.
 */
#include "hud/view/sprite_particle_ui_view.h"

#include "ui/view/canvas_sorting.h"

void SpriteParticleUIView::SetCanvasOrder(CanvasId canvasId) { SetCanvas(GetObject(), canvasId); }

void SpriteParticleUIView::Play() {
  particles_->Stop();
  particles_->Play();
}

void SpriteParticleUIView::OnSpawn() {
  Hide();
  particles_->Stop();
  SetSize(defaultSize_);
  SetLifetime(defaultLifetime_);
  SetCanvasOrder(CanvasId::UIParticles);
}

void SpriteParticleUIView::OnDespawn() {
  particles_->Stop();
  Hide();
}
