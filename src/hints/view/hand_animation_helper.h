#pragma once

#include "base/coroutine_runner.h"
#include "base/geometry.h"
#include "ui/canvas_id.h"

class IndicatorHandView;

// Lets a hand show a drag: it presses, moves, lets go and pauses.
class HandAnimationHelper {
 public:
  explicit HandAnimationHelper(ICoroutineRunner& runner) : routine_(runner) {}
  virtual ~HandAnimationHelper() = default;

  void Initialize(IndicatorHandView& hand);
  void SetOverrideSortingOrder(CanvasId canvas);

  // Between two places in units, as cells tell them. A hand that moves already goes on as it is.
  void StartAnimation(Vec2 start, Vec2 end, bool loops);
  virtual void StopAnimation() { StopHand(); }
  bool IsRunning() const { return routine_.IsRunning(); }

 protected:
  void StartHand(Vec2 start, Vec2 end, bool loops, CanvasId canvas);
  void StopHand();

 private:
  static Routine ShowDrag(Ref<IndicatorHandView> hand, Vec2 from, Vec2 to, bool loops);

  Ref<IndicatorHandView> hand_;
  CanvasId canvas_ = CanvasId::UIParticles;
  UniqueCoroutine routine_;
};
