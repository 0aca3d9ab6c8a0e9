#pragma once

#include <string>

#include "platform/engine/input/touch.h"
#include "platform/engine/scene/component.h"

// A small window with the frames of the last half second, which the player can move.
class FPSCounter : public Component, public Touchable {
 public:
  explicit FPSCounter(Object& object);

  bool updateColor = true;  // green when it is fast, yellow when it is very slow
  bool allowDrag = true;
  float frequency = 0.5f;  // seconds of real time between two looks
  int nbDecimal = 1;

  const std::string& Label() const { return label_; }
  const Color& LabelColor() const { return color_; }

  void OnEnabled() override;
  void Update() override;
  void Draw(Painter& painter, const Shown& shown) override;

  bool OnPress(const Touch& touch) override { return allowDrag; }
  bool OnDragBegin(const Touch& touch) override { return allowDrag; }
  void OnDrag(const Touch& touch) override { GetObject().at += touch.moved; }

 private:
  Routine Count();
  void Show();

  double accum_ = 0;
  int frames_ = 0;
  std::string label_;
  Color color_ = kWhite;
};
