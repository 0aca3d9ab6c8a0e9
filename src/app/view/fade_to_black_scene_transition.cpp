#include "app/view/fade_to_black_scene_transition.h"

#include "platform/engine/motion/clip_player.h"
#include "toolkit/view/animation_waits.h"

FadeToBlackSceneTransition::FadeToBlackSceneTransition(Object& object)
    : View(object), animation_(object.Get<ClipPlayer>()) {}

void FadeToBlackSceneTransition::FadeIn(std::function<void()> onFade) {
  if (!IsEnabled()) return;
  isShowing_ = true;
  fadeImage_->SetActive(true);
  fadeRoutine_.Start(Fade(animation_, "fadeIn_legacy", 0, std::move(onFade)));
}

void FadeToBlackSceneTransition::FadeOut(float fadeOutDelay, std::function<void()> afterFade) {
  if (!IsEnabled()) return;
  isShowing_ = false;
  fadeRoutine_.Start(Fade(animation_, "fadeOut_legacy", fadeOutDelay, std::move(afterFade)));
}

Routine FadeToBlackSceneTransition::Fade(Ref<ClipPlayer> player, std::string clip, float delay,
                                         std::function<void()> done) {
  if (delay > 0) co_await Seconds(delay);
  co_await PlayAndWait(player, std::move(clip));
  if (done) done();
}

void FadeToBlackSceneTransition::SetBlackScreen(bool active) {
  isShowing_ = active;
  animation_->Stop();  // it would go on to change what is set here
  fadeImage_->SetActive(true);
  fadeImage_->opacity = active ? 1 : 0;
}
