/*
 * Moves the transition to a place, shows it and plays its timeline until it hides itself.
 */
#include "story/acts/view/transition_animation_controller.h"

#include "platform/engine/scene/camera.h"

Ending TransitionAnimationView::PlayAnimation(const Object& pivot) {
  SetGroundPlace(GetObject(), GroundPlace(pivot));
  GetObject().SetActive(true);
  const Ending ending = director_->Play();
  // Asks the player instead of hiding outright: if the timeline has been started again by then,
  // the object stays visible.
  Listen(ending.OnOver().Subscribe([this] { GetObject().SetActive(director_->IsPlaying()); }));
  return ending;
}
