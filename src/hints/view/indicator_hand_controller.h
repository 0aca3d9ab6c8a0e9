#pragma once

#include "hints/view/merge_animation_helper.h"

class Object;

// The one hand that all hints share. It belongs to whoever started it last; only he can hide it.
class IndicatorHandController {
 public:
  using Owner = const void*;

  IndicatorHandController(IndicatorHandView& hand, ICoroutineRunner& runner,
                          const MergeableItemManagerModel& merges, const ItemDragModel& drags,
                          const InputModel& input);

  void StartMergeAnimation(BoardEntryModel& origin, BoardEntryModel& destination, Owner owner);
  void StartAnimation(Vec2 origin, Vec2 destination, Owner owner);  // in units
  void StartPressAnimation(Object& target, Owner owner);
  void Hide(Owner owner);

 private:
  Ref<IndicatorHandView> hand_;
  MergeAnimationHelper movement_;
  Owner owner_ = nullptr;
};
