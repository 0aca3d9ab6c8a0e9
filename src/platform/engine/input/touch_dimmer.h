#pragma once

#include <vector>

#include "platform/engine/input/touch_tap.h"
#include "platform/engine/scene/component.h"

// Darkens the screen but for its holes, and lets fingers through these only:
//   <Dimmer stretch="both" color="#000000A0" radius="24"/>
class Dimmer : public Component, public Tappable {
 public:
  using Component::Component;

  void SetHoles(std::vector<Rect> holes) { holes_ = std::move(holes); }  // places on the screen

  Event<> OnClick;

  void Read(const Attributes& attributes) override;
  void Draw(Painter& painter, const Shown& shown) override;

  bool OnPress(const Touch&) override { return true; }
  bool IsTouchableAt(Vec2 at) const override;

 protected:
  void OnTap(const Touch&) override { OnClick.Raise(); }

 private:
  std::vector<Rect> holes_;
  Color color_ = {0, 0, 0, 0.7f};
  float holeRadius_ = 0;
};
