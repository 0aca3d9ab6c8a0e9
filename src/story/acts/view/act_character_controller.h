#pragma once

#include <string>

#include "base/coroutine_runner.h"
#include "base/fields.h"
#include "base/ordered_map.h"
#include "story/acts/act_character_direction.h"

class ActCharacterView;
class CharactersSpriteDatabase;

// The face that goes with each direction; all others show the default reaction.
struct ActDirectionReactionsDatabase {
  static constexpr const char* kName = "ActDirectionReactionsDatabase";
  OrderedMap<ActCharacterDirectionId, std::string> reactions = {};

  static constexpr auto fields =
      Fields(Field{"reactions", &ActDirectionReactionsDatabase::reactions});
};

// Moves one character on the map through the states of his animator.
class ActCharacterController {
 public:
  ActCharacterController(ActCharacterView& view, const CharactersSpriteDatabase& portraits,
                         const ActDirectionReactionsDatabase& reactions, ICoroutineRunner& runner);

  ActCharacterView& View() const { return *view_; }
  void Enable();
  void Disable();
  void LeaveFadingPicture();  // where he stands, whatever becomes of him now
  void FadeIn();

  // Shortly before its end he returns to Idle by himself.
  void PlayAnimation(ActCharacterDirectionId direction);
  bool IsAnimating() const { return animation_.IsRunning(); }
  double LengthOf(ActCharacterDirectionId direction) const;

  Event<> OnCharacterLeft;  // his Leave is over

 private:
  void ShowReaction(ActCharacterDirectionId direction);
  Routine ReturnToIdle(ActCharacterDirectionId from);
  Routine ChangeViewAlpha(float target, float seconds, double delay = 0);

  Ref<ActCharacterView> view_;
  const CharactersSpriteDatabase& portraits_;
  const ActDirectionReactionsDatabase& reactions_;
  ActCharacterDirectionId currentDirection_ = ActCharacterDirectionId::Disabled;
  bool isEnabled_ = false;
  UniqueCoroutine animation_;
  UniqueCoroutine alpha_;
};
