/*
 * Plays the clips that cover and uncover the screen. FadeIn and FadeOut record the new direction
 * in isShowing_ before their routine has played anything, so Showing answers for the goal and not
 * for the present picture. Both do nothing on a view that is not enabled, and then the callback is
 * not called either.
 */
#include "app/view/fade_to_black_scene_transition.h"

#include "platform/engine/motion/clip_player.h"
#include "toolkit/view/animation_waits.h"

static constexpr char kFadeInClip[] = "fadeIn_legacy";
static constexpr char kFadeOutClip[] = "fadeOut_legacy";

FadeToBlackSceneTransition::FadeToBlackSceneTransition(Object& object)
    : View(object), animation_(object.Get<ClipPlayer>()) {}

void FadeToBlackSceneTransition::FadeIn(std::function<void()> onFade) {
  if (!IsEnabled()) return;
  isShowing_ = true;
  fadeImage_->SetActive(true);
  fadeRoutine_.Start(Cover(std::move(onFade)));
}

void FadeToBlackSceneTransition::FadeOut(float fadeOutDelay, std::function<void()> afterFade) {
  if (!IsEnabled()) return;
  isShowing_ = false;
  fadeRoutine_.Start(Uncover(fadeOutDelay, std::move(afterFade)));
}

Routine FadeToBlackSceneTransition::Cover(std::function<void()> done) {
  isDelayed_ = false;
  co_await PlayAndWait(animation_, kFadeInClip);
  if (done) done();
}

Routine FadeToBlackSceneTransition::Uncover(float delay, std::function<void()> done) {
  // For the length of the delay IsDark must still say yes although isShowing_ is false already,
  // and this flag is what tells it.
  isDelayed_ = delay > 0;
  if (isDelayed_) co_await Seconds(delay);
  isDelayed_ = false;
  co_await PlayAndWait(animation_, kFadeOutClip);
  if (title_) title_->Destroy();
  clouds_->SetActive(true);
  if (done) done();
}

void FadeToBlackSceneTransition::SetBlackScreen(bool active) {
  isShowing_ = active;
  animation_->Play(kFadeOutClip);  // for its first pose, in which the clouds are shut
  animation_->Stop();
  // StopAll may have switched the image off, so setting the opacity alone would not be enough.
  fadeImage_->SetActive(true);
  fadeImage_->opacity = active ? 1 : 0;
}
