#include "ui/view/spare/button_click_repeater.h"

#include "platform/engine/scene/templates.h"

void ButtonClickRepeater::Read(const Attributes& attributes) {
  Button::Read(attributes);
  startDelay = attributes.Number("startDelay", startDelay);
  multiClickInterval = attributes.Number("multiClickInterval", multiClickInterval);
  intervalMultiply = attributes.Number("intervalMultiply", intervalMultiply);
  minInterval = attributes.Number("minInterval", minInterval);
}

bool ButtonClickRepeater::OnPress(const Touch& touch) {
  hasRepeated_ = false;
  if (isRepeating) hold_.Start(Repeat(this));
  return Button::OnPress(touch);
}

void ButtonClickRepeater::OnRelease(const Touch& touch) {
  Button::OnRelease(touch);
  const bool isSlidTap = hold_.IsRunning() && !hasRepeated_ && !IsOver(touch);
  EndHold();
  if (isSlidTap && IsInteractable()) Click();
}

// A finger that slides off still holds the button. One that is still there has lost the button to
// something else, such as a list that scrolls or what has come to lie over it.
void ButtonClickRepeater::OnExit(const Touch& touch) {
  Button::OnExit(touch);
  if (IsOver(touch)) EndHold();
}

bool ButtonClickRepeater::IsOver(const Touch& touch) const {
  return GetObject().WorldRect().Contains(touch.at);
}

void ButtonClickRepeater::OnTap(const Touch& touch) {
  if (!hasRepeated_) Button::OnTap(touch);
}

Routine ButtonClickRepeater::Repeat(Ref<ButtonClickRepeater> self) {
  float interval = self->multiClickInterval;
  co_await Seconds(self->startDelay);
  while (self->IsInteractable()) {
    self->hasRepeated_ = true;
    if (interval > self->minInterval) interval *= self->intervalMultiply;
    self->OnRepeatClick.Raise();
    co_await Seconds(interval);
  }
  self->EndHold();
}

void ButtonClickRepeater::EndHold() {
  if (!hold_.IsRunning()) return;
  hold_.Stop();
  if (hasRepeated_) OnRepeatClickEnd.Raise();
}
