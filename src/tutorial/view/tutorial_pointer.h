#pragma once

#include <functional>

#include "base/coroutine_runner.h"
#include "hints/view/hand_animation_helper.h"
#include "toolkit/lazy.h"
#include "ui/ui_hold.h"

class BoardEntryModel;
class BoardView;
class DialogView;
class IndicatorHandView;
class Object;
class TutorialView;

// The hand of the lessons. It comes after `delay` seconds, and stays for as long as it is held.
class TutorialPointer {
 public:
  TutorialPointer(TutorialView& view, const BoardView& board, ICoroutineRunner& runner,
                  const ILazy<Ref<DialogView>>& line);

  [[nodiscard]] UIHold ShowTap(Object& target, float delay = 0);
  [[nodiscard]] UIHold ShowTap(const BoardEntryModel& entry, float delay = 0);
  [[nodiscard]] UIHold ShowTapAnywhere(float delay);  // at the foot of the box that waits for it
  [[nodiscard]] UIHold ShowDrag(BoardEntryModel& from, BoardEntryModel& to, float delay);
  [[nodiscard]] UIHold ShowDrag(BoardEntryModel& from, Object& to, float delay);

 private:
  static Routine After(float delay, std::function<void()> show);
  UIHold Show(float delay, std::function<void()> show);

  const BoardView& board_;
  const TutorialView& view_;
  const ILazy<Ref<DialogView>>& line_;
  Ref<IndicatorHandView> hand_;
  HandAnimationHelper drag_;
  UniqueCoroutine waiting_;
};
