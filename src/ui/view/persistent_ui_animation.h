#pragma once

#include <memory>

#include "platform/engine/motion/ending.h"
#include "platform/engine/scene/component.h"
#include "ui/ui_hold.h"

class ValueTween;

// Both bars and the badges as one: they fade together, and ignore fingers together.
class PersistentUIAnimation : public Component {
 public:
  using Component::Component;

  Ending AnimateShow() { return FadeTo(1); }
  Ending AnimateHide() { return FadeTo(0); }

  [[nodiscard]] UIHold HoldInput();  // they take fingers again when the last hold is dropped
  [[nodiscard]] UIHold FreeInput();  // they take fingers whoever holds them
  bool IsInteractable() const { return holds_ == 0 || frees_ > 0; }

 private:
  Ending FadeTo(float opacity);
  UIHold Count(int PersistentUIAnimation::*holds);

  std::shared_ptr<ValueTween> fade_;
  int holds_ = 0;
  int frees_ = 0;
};
