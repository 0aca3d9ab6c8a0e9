#pragma once

#include <memory>

#include "map/act_id.h"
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

// Lays a colour over all that is below its rectangle: <Shade color="#2B3A6773" size="1080 2880"/>
class Shade : public Component {
 public:
  using Component::Component;
  void Read(const Attributes& attributes) override;
  void Draw(Painter& painter, const Shown& shown) override;

 private:
  Color color_;
};

// Marks what goes when an act has played to its end: untilAct="8003"
class UntilActIsOver : public Component {
 public:
  using Component::Component;
  ActId Act() const { return act_; }
  void Read(const Attributes& attributes) override;

 private:
  ActId act_ = {};
};
