#pragma once

#include <functional>

// A black screen that comes and goes. A fade that is replaced, or that begins while the transition
// is hidden, never calls back: nothing may wait for it alone.
class IFadeToBlackSceneTransition {
 public:
  virtual ~IFadeToBlackSceneTransition() = default;
  virtual bool Showing() const = 0;
  virtual bool IsInUse() const { return Showing(); }  // black, or on its way
  virtual bool IsDark() const { return Showing(); }   // nothing is seen yet
  virtual void FadeIn(std::function<void()> onFade = {}) = 0;
  virtual void FadeOut(float fadeOutDelay, std::function<void()> afterFade = {}) = 0;
  virtual void SetBlackScreen(bool active) = 0;
  virtual void StopAll() = 0;
};
