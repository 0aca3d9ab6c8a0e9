/*
 * Drives one character's animator and his opacity with two separate coroutines: one brings him
 * back to Idle after a direction, the other fades him in or out. IsAnimating looks only at the
 * first, so a fade may still be running when he counts as finished. Enable has to come before
 * PlayAnimation, and Disable resets what the next use relies on.
 */
#include "story/acts/view/act_character_controller.h"

#include "base/log.h"
#include "map/view/acts/act_director_view.h"
#include "options/game_global_settings.h"
#include "platform/engine/motion/animator.h"
#include "platform/engine/motion/clip.h"
#include "platform/engine/scene/stage.h"

namespace {

using Acts = GameGlobalSettings::Acts;

}  // namespace

ActCharacterController::ActCharacterController(ActCharacterView& view, ICoroutineRunner& runner)
    : view_(view), animation_(runner), alpha_(runner) {}

void ActCharacterController::Enable() {
  isEnabled_ = true;
  view_->Enable();
}

void ActCharacterController::Disable() {
  isEnabled_ = false;
  // With Disabled as the last direction, the first animation after the next Enable starts without
  // a blend.
  currentDirection_ = ActCharacterDirectionId::Disabled;
  animation_.Stop();
  alpha_.Stop();
  view_->Disable();
  // Stopping alpha_ can leave him half faded, and Enable does not touch his alpha.
  view_->SetAlpha(1);
}

void ActCharacterController::PlayAnimation(ActCharacterDirectionId direction) {
  using enum ActCharacterDirectionId;
  if (!isEnabled_) {
    return LogError("Trying to play {} animation but character {} is not enabled.",
                    NameOf(direction), view_->CharacterId());
  }
  // Only a repeated Idle is dropped; any other direction given twice starts again.
  if (direction == Idle && currentDirection_ == Idle) return;

  const bool isFirst = std::exchange(currentDirection_, direction) == Disabled;
  view_->GetAnimator().CrossFade(NameOf(direction),
                                 isFirst ? 0 : Acts::CHARACTER_ANIMATION_TRANSITION_DURATION);
  if (direction == Arrive) {
    view_->SetAlpha(0);
    alpha_.Start(ChangeViewAlpha(1, Acts::CHARACTER_ANIMATION_DITHER_EFFECT_DURATION));
  }
  if (direction == Leave) {
    alpha_.Start(ChangeViewAlpha(0, Acts::CHARACTER_ANIMATION_DITHER_EFFECT_DURATION,
                                 Acts::CHARACTER_ANIMATION_DITHER_EFFECT_OFFSET));
  }
  direction == Idle ? animation_.Stop() : animation_.Start(ReturnToIdle(direction));
}

double ActCharacterController::LengthOf(ActCharacterDirectionId direction) const {
  const ClipSet* clips = view_->GetAnimator().Clips();
  const Clip* clip = clips ? clips->Find(NameOf(direction)) : nullptr;
  // Without clips, or without this one, the length is 0 and ReturnToIdle has nothing to wait for.
  return clip ? clip->length : 0;
}

Routine ActCharacterController::ReturnToIdle(ActCharacterDirectionId from) {
  co_await Seconds(Acts::CHARACTER_ANIMATION_EXIT_TIME * LengthOf(from));
  PlayAnimation(ActCharacterDirectionId::Idle);
  if (from == ActCharacterDirectionId::Leave) OnCharacterLeft.Raise();
}

Routine ActCharacterController::ChangeViewAlpha(float target, float seconds, double delay) {
  if (delay > 0) co_await Seconds(delay);
  // Read after the delay, so the fade sets out from the alpha he has by then.
  const float start = view_->Alpha();
  for (double share = 0; share < 1;) {
    co_await NextFrame();
    share += view_->GetStage().Clock().DeltaTime() / seconds;
    // With seconds at 0.5 and frames of 0.2 s, share runs 0.4, 0.8, 1.2; the cap turns the last
    // into 1, so the fade ends on target and not past it.
    view_->SetAlpha(Lerp(start, target, static_cast<float>(std::min(share, 1.0))));
  }
}
