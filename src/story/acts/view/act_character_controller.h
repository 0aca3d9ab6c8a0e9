#pragma once

#include "base/coroutine_runner.h"
#include "story/acts/act_character_direction.h"

class ActCharacterView;

// Moves one character on the map through the states of his animator. He keeps his working clothes:
// the pictures with other faces show jumpers.
class ActCharacterController {
 public:
  ActCharacterController(ActCharacterView& view, ICoroutineRunner& runner);

  ActCharacterView& View() const { return *view_; }
  void Enable();
  void Disable();

  // Shortly before its end he returns to Idle by himself.
  void PlayAnimation(ActCharacterDirectionId direction);
  bool IsAnimating() const { return animation_.IsRunning(); }
  double LengthOf(ActCharacterDirectionId direction) const;

  Event<> OnCharacterLeft;  // his Leave is over

 private:
  Routine ReturnToIdle(ActCharacterDirectionId from);
  Routine ChangeViewAlpha(float target, float seconds, double delay = 0);

  Ref<ActCharacterView> view_;
  ActCharacterDirectionId currentDirection_ = ActCharacterDirectionId::Disabled;
  bool isEnabled_ = false;
  UniqueCoroutine animation_;
  UniqueCoroutine alpha_;
};
