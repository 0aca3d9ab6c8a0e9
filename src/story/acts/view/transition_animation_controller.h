/*
 * Pairs a view that plays the sparkles with a controller through which others start them and ask
 * whether they still run. The view hands out an Ending, and the controller keeps it to answer that
 * question.
 */
#pragma once

#include "platform/engine/motion/ending.h"
#include "platform/engine/motion/timeline.h"
#include "platform/engine/scene/view.h"
#include "toolkit/lazy.h"

// The sparkles around a place that changes. It hides itself when they are over.
class TransitionAnimationView : public View {
 public:
  using View::View;

  Ending PlayAnimation(const Object& pivot);

 private:
  Part<TimelinePlayer> director_{*this, "director"};
};

class TransitionAnimationController {
 public:
  explicit TransitionAnimationController(const ILazy<Ref<TransitionAnimationView>>& view)
      : view_(view) {}

  // The view is fetched from the lazy holder at each play. The new Ending replaces the last, so
  // IsPlaying() speaks of the latest transition.
  void PlayTransition(const Object& pivot) { transition_ = view_.Value()->PlayAnimation(pivot); }
  bool IsPlaying() const { return !transition_.IsOver(); }

 private:
  const ILazy<Ref<TransitionAnimationView>>& view_;
  Ending transition_;
};
