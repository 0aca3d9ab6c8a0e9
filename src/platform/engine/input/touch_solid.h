#pragma once

#include "platform/engine/input/touch.h"
#include "platform/engine/scene/component.h"

// Stops fingers, so that they do not reach what lies behind: any element with solid="yes". What
// stands above it in the tree is touched with it.
class Solid : public Component, public Touchable {
 public:
  using Component::Component;

  void SetSolid(bool isSolid) { isSolid_ = isSolid; }
  void Read(const Attributes& attributes) override;
  bool IsTouchableAt(Vec2) const override { return isSolid_; }

 private:
  bool isSolid_ = true;
};
