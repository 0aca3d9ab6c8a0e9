#pragma once

#include <functional>

#include "app/scene_transitions.h"
#include "base/coroutine_runner.h"
#include "platform/engine/scene/view.h"

class ClipPlayer;

// <FadeToBlackSceneTransition animation="Scenes/Fade"> with the part "fadeImage", which covers the
// screen. That shows the title until the game has been seen once, and clouds from then on.
class FadeToBlackSceneTransition : public View, public IFadeToBlackSceneTransition {
 public:
  explicit FadeToBlackSceneTransition(Object& object);

  bool Showing() const override { return isShowing_; }
  bool IsInUse() const override { return isShowing_ || fadeRoutine_.IsRunning(); }
  bool IsDark() const override { return isShowing_ || (fadeRoutine_.IsRunning() && isDelayed_); }
  void FadeIn(std::function<void()> onFade = {}) override;
  void FadeOut(float fadeOutDelay, std::function<void()> afterFade = {}) override;
  void SetBlackScreen(bool active) override;
  void StopAll() override { fadeImage_->SetActive(false); }

 private:
  Routine Cover(std::function<void()> done);
  Routine Uncover(float delay, std::function<void()> done);

  Part<Object> fadeImage_{*this, "fadeImage"};
  Part<Object> title_{*this, "titlePicture"};
  Part<Object> clouds_{*this, "clouds"};
  Ref<ClipPlayer> animation_;
  bool isShowing_ = false;
  bool isDelayed_ = false;  // the light is still to come
  UniqueCoroutine fadeRoutine_{*this};
};

// What covers the screen while scenes and maps change, above everything else of the game.
class SceneTransitionsManager : public View {
 public:
  using View::View;
  FadeToBlackSceneTransition& FadeToBlack() const { return *fadeToBlack_; }

 private:
  Part<FadeToBlackSceneTransition> fadeToBlack_{*this, "fadeToBlack"};
};
