#pragma once

#include "platform/engine/scene/component.h"

// Its children come up in turn somewhere in its rectangle, and shrink and fade for a second. All
// have come once after `duration` seconds.
class ShiningArea : public Component {
 public:
  using Component::Component;

  void Read(const Attributes& attributes) override;
  void OnEnabled() override;

 private:
  static Routine Sprinkle(Ref<ShiningArea> self);
  static Routine Sparkle(Ref<Object> spark);
  void LightOne();

  float duration_ = 0.5f;
};
