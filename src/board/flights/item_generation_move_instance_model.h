#pragma once

#include "board/flights/item_move_instance_model.h"
#include "platform/engine/motion/easing.h"

// In units: between two neighbouring cells, and across the board.
struct BoardMeasurements {
  float minEntriesDistance = 0;
  float maxEntriesDistance = 0;
};

// The flight of a new item: it jumps most of the way and slides into its cell, in a time of its
// own.
class ItemGenerationMoveInstanceModel : public ItemMoveInstanceModel {
 public:
  ItemGenerationMoveInstanceModel(ICoroutineRunner& runner, const ITimeProvider& time,
                                  BoardMeasurements board)
      : ItemMoveInstanceModel(runner, time), board_(board) {}

  // From seconds to the share of the way: over 0.5 s for the jump, over 0.3 s for the slide.
  void SetAnimationSpeedCurves(Curve jump, Curve slide);

 private:
  Routine FollowPath() override;
  Routine FollowCurve(Vec2 from, Vec2 to, const Curve& curve, float seconds);
  float JumpedShare(float distance) const;

  const BoardMeasurements board_;
  Curve jump_;
  Curve slide_;
};
