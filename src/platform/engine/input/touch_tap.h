#pragma once

#include "platform/engine/input/touch.h"

// For components that have an event named OnClick: clicks arrive as OnTap.
class Tappable : public Touchable {
 public:
  void OnClick(const Touch& touch) final { OnTap(touch); }

 protected:
  virtual void OnTap(const Touch& touch) = 0;
};
