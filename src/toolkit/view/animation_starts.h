#pragma once

#include "platform/engine/scene/component.h"

// Small changes to what plays on the same object, made whenever it is shown.

// <Object animation="Map/Bird" autoplay="yes" clipSpeed="1.2"/>
class AnimationSpeedModifier : public Component {
 public:
  using Component::Component;
  float speedModifier = 1;
  void Read(const Attributes& attributes) override;
  void OnEnabled() override;
};

// Lets the default clip begin anywhere: randomClipStart="yes"
class RandomAnimationStart : public Component {
 public:
  using Component::Component;
  void OnEnabled() override;
};

// Lets the present state of an animator begin anywhere in its first 90 %: randomStateStart="yes"
class RandomAnimatorStart : public Component {
 public:
  using Component::Component;
  void OnEnabled() override;
};
