#pragma once

#include <string>

#include "app/scene_transitions.h"
#include "base/coroutine_runner.h"
#include "platform/engine/scene/view.h"

class ClipPlayer;

// <FadeToBlackSceneTransition animation="Scenes/Fade"> with the black part "fadeImage".
class FadeToBlackSceneTransition : public View, public IFadeToBlackSceneTransition {
 public:
  explicit FadeToBlackSceneTransition(Object& object);

  bool Showing() const override { return isShowing_; }
  bool IsInUse() const { return isShowing_ || fadeRoutine_.IsRunning(); }  // black, or on its way
  void FadeIn(std::function<void()> onFade = {}) override;
  void FadeOut(float fadeOutDelay, std::function<void()> afterFade = {}) override;
  void SetBlackScreen(bool active) override;
  void StopAll() override { fadeImage_->SetActive(false); }

 private:
  static Routine Fade(Ref<ClipPlayer> player, std::string clip, float delay,
                      std::function<void()> done);

  Part<Object> fadeImage_{*this, "fadeImage"};
  Ref<ClipPlayer> animation_;
  bool isShowing_ = false;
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
