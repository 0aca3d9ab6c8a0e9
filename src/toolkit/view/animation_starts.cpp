/*
 * Adjusts the clip player or animator of the same object whenever the component is enabled, and
 * does nothing if the object has none.
 */
#include "toolkit/view/animation_starts.h"

#include "platform/engine/motion/animator.h"
#include "platform/engine/motion/clip_player.h"
#include "platform/engine/scene/templates.h"
#include "toolkit/random.h"

void AnimationSpeedModifier::Read(const Attributes& attributes) {
  // The present speed is the fallback, so without the attribute it stays 1.
  speedModifier = attributes.Number("clipSpeed", speedModifier);
}

void AnimationSpeedModifier::OnEnabled() {
  if (ClipPlayer* player = GetObject().Get<ClipPlayer>()) player->SetSpeed(speedModifier);
}

void RandomAnimationStart::OnEnabled() {
  ClipPlayer* player = GetObject().Get<ClipPlayer>();
  if (!player) return;
  const auto length = static_cast<float>(player->Length());
  player->SetTime(Service<IRandomProvider>().Range(0.0f, length));
}

void RandomAnimatorStart::OnEnabled() {
  constexpr float kLatestStart = 0.9f;
  Animator* animator = GetObject().Get<Animator>();
  if (!animator) return;
  // The state is read first so that Play can restart the same one, on layer 0, at a random point.
  const std::string state = animator->State();
  animator->Play(state, 0, Service<IRandomProvider>().Range(0.0f, kLatestStart));
}
