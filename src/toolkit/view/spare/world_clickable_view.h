#pragma once

#include "base/event.h"
#include "platform/engine/input/touch.h"
#include "platform/engine/scene/component.h"

// Something on the map that tells when a finger comes down on it, and when that finger leaves the
// screen on it again, wherever it has been meanwhile.
class WorldClickableView : public Component, public Touchable {
 public:
  using Component::Component;

  Event<> OnMouseDownEvent;
  Event<> OnMouseUpEvent;

  bool OnPress(const Touch& touch) override;
  void OnRelease(const Touch& touch) override;
};
