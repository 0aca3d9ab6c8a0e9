/*
 * Starts a clip or an animator state and suspends until it is over. The references are tested
 * again after a wait, since their targets may be destroyed meanwhile, but they must be valid at
 * the start.
 */
#include "toolkit/view/animation_waits.h"

#include "base/coroutine_runner.h"
#include "base/log.h"
#include "platform/engine/motion/animator.h"
#include "platform/engine/motion/clip_player.h"

Routine PlayAndWait(Ref<ClipPlayer> player, std::string clip) {
  player->Play(clip);
  while (player && (clip.empty() ? player->IsPlaying() : player->IsPlaying(clip))) {
    co_await NextFrame();
  }
}

Routine PlayAndWait(Ref<Animator> animator, std::string stateName, int layer,
                    float normalizedTime) {
  animator->SetOn(true);
  animator->Play(stateName, layer, normalizedTime);
  co_await NextFrame();
  if (!animator || !animator->IsEnabled()) co_return;
  // Reads layer 0 even if the state was played on another layer. Without a clip the duration is 0,
  // and just the frames around it are waited for.
  co_await Yielder::Wait(GetClipDuration(*animator, 0));
  co_await NextFrame();
}

Routine PlayAndDisable(Ref<Animator> animator, std::string stateName, int layer,
                       float normalizedTime) {
  // This also returns early if the animator was switched off or destroyed, hence the check below.
  co_await PlayAndWait(animator, std::move(stateName), layer, normalizedTime);
  if (animator) animator->SetOn(false);
}

float GetClipDuration(const Animator& animator, int layerIndex) {
  const Clip* clip = animator.CurrentClip(layerIndex);
  if (clip) return static_cast<float>(clip->length);
  LogError("Animator is not playing! {}", animator.Name());
  return 0;
}
