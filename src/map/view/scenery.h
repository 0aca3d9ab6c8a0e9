#pragma once

#include <memory>

#include "platform/engine/drawing/image.h"

struct GroundView;

// A picture that stands on the ground and throws a shadow, as wide as this share of its width:
//   <Prop sprite="fir" at="90 640" size="120 120" shadow="0.7"/>
// Its place is that of its foot.
class Prop : public Image {
 public:
  using Image::Image;
  void Read(const Attributes& attributes) override;
  void Draw(Painter& painter, const Shown& shown) override;

 private:
  std::shared_ptr<const Picture> shadow_;
  float shadowWidth_ = 0.85f;
};

// Hides its object while the camera looks elsewhere, so that what moves there costs nothing:
// <Object sleeps="yes" size="300 300">. The object's rectangle holds all that moves.
class SleepsUnseen : public Component {
 public:
  using Component::Component;
  void OnCreated() override;

 private:
  void Look(const GroundView& view);
};
