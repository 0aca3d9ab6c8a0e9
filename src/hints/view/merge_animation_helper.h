#pragma once

#include "base/event.h"
#include "board/cells/board_entry_model.h"
#include "hints/view/hand_animation_helper.h"

class InputModel;
class ItemDragModel;
class MergeableItemManagerModel;

// A hand from one cell to another that keeps out of the way: it hides while the player drags, and
// comes back when the item has landed.
class MergeAnimationHelper : public HandAnimationHelper {
 public:
  MergeAnimationHelper(ICoroutineRunner& runner, const MergeableItemManagerModel& merges,
                       const ItemDragModel& drags, const InputModel& input)
      : HandAnimationHelper(runner),
        merges_(merges),
        drags_(drags),
        input_(input),
        watch_(runner) {}

  using HandAnimationHelper::StartAnimation;
  void StartAnimation(BoardEntryModel& start, BoardEntryModel& end, bool loops);
  void StopAnimation() override;

 private:
  void Listen();
  void Restart();
  Routine HideWhenFingerLeaves(EntryRef entry);

  const MergeableItemManagerModel& merges_;
  const ItemDragModel& drags_;
  const InputModel& input_;
  EntryRef start_;
  EntryRef end_;
  bool loops_ = false;
  UniqueCoroutine watch_;
  Subscriptions whileShown_;
};
