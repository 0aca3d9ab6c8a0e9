/*
 * Moves a new item along two legs, each with its own curve and duration: from the origin to a
 * landing point, then on to the cell. A flight that was rerouted takes the plain path of the base
 * class.
 */
#include "board/flights/item_generation_move_instance_model.h"

#include <algorithm>
#include <utility>

#include "options/game_global_settings.h"
#include "toolkit/clocks.h"
#include "toolkit/small_math.h"

using BoardAnimation = GameGlobalSettings::BoardAnimationSettings;

void ItemGenerationMoveInstanceModel::SetAnimationSpeedCurves(Curve jump, Curve slide) {
  jump_ = std::move(jump);
  slide_ = std::move(slide);
}

Routine ItemGenerationMoveInstanceModel::FollowPath() {
  // The legs would overwrite the duration that ChangeRoute has just set.
  if (IsDestinationChanged()) {
    co_await ItemMoveInstanceModel::FollowPath();
    co_return;
  }
  const Vec2 landing = Lerp(origin_, destination_, JumpedShare(Length(destination_ - origin_)));
  co_await FollowCurve(origin_, landing, jump_,
                       BoardAnimation::ITEM_GENERATION_FIRST_MOVE_DURATION);
  // Otherwise the slide would shift a stopped picture to the landing point.
  if (IsMoveStopped()) co_return;
  co_await FollowCurve(landing, destination_, slide_,
                       BoardAnimation::ITEM_GENERATION_SECOND_MOVE_DURATION);
}

Routine ItemGenerationMoveInstanceModel::FollowCurve(Vec2 from, Vec2 to, const Curve& curve,
                                                     float seconds) {
  timer_ = 0;
  duration_ = seconds;
  do {
    timer_ += time_.DeltaTime();
    position_ = Lerp(from, to, std::clamp(curve.At(timer_), 0.0f, 1.0f));
    co_await NextFrame();
  } while (timer_ < duration_ && !IsMoveStopped());
}

// With shares of 0.85 and 0.95 for the nearest and farthest cells, a distance half way between
// gives 0.9.
float ItemGenerationMoveInstanceModel::JumpedShare(float distance) const {
  const float farness =
      InverseLerpUnclamped(board_.minEntriesDistance, board_.maxEntriesDistance, distance);
  return std::clamp(Lerp(BoardAnimation::FIRST_MOVE_LERP_PERCENTAGE_MIN,
                         BoardAnimation::FIRST_MOVE_LERP_PERCENTAGE_MAX, farness),
                    0.0f, 1.0f);
}
