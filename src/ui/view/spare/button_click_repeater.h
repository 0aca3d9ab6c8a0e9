#pragma once

#include "base/coroutine_runner.h"
#include "platform/engine/input/button.h"

// A button that, while it is held, repeats faster and faster instead of clicking. A hold that has
// begun to repeat keeps the finger: no list scrolls and no camera moves under it.
class ButtonClickRepeater : public Button {
 public:
  using Button::Button;

  float startDelay = 0.5f;          // seconds
  float multiClickInterval = 0.5f;  // seconds
  float intervalMultiply = 0.2f;
  float minInterval = 0.1f;  // seconds
  bool isRepeating = true;   // false: a plain button

  Event<> OnRepeatClick;
  Event<> OnRepeatClickEnd;

  void Read(const Attributes& attributes) override;
  bool OnPress(const Touch& touch) override;
  void OnRelease(const Touch& touch) override;
  void OnExit(const Touch& touch) override;
  bool OnDragBegin(const Touch&) override { return hasRepeated_; }

 protected:
  void OnTap(const Touch& touch) override;

 private:
  static Routine Repeat(Ref<ButtonClickRepeater> self);
  bool IsOver(const Touch& touch) const;
  void EndHold();

  UniqueCoroutine hold_{*this};
  bool hasRepeated_ = false;  // since the last press
};
