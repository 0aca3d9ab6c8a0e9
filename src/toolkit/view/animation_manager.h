#pragma once

#include <vector>

#include "base/ref.h"
#include "platform/engine/motion/easing.h"
#include "platform/engine/scene/component.h"

class AnimationDriver;
class Motions;

// A simple motion that is computed anew in every frame.
class IAnimation {
 public:
  virtual ~IAnimation() = default;
  virtual void Animate(float deltaTime) = 0;
};

// Drives them all, whether their objects are shown or not.
class AnimationManager : public Referable {
 public:
  explicit AnimationManager(Motions& motions) : motions_(motions) {}

  // Twice is once. Who comes or goes during a call of Animate does so from the next frame on.
  void Subscribe(IAnimation& animation);
  void Unsubscribe(IAnimation& animation);

 private:
  friend AnimationDriver;
  bool Animate(float deltaTime);  // false: nobody is left

  Motions& motions_;
  std::vector<IAnimation*> animations_;  // null: unsubscribed since the last frame
  bool isDriven_ = false;
};

// Subscribed from its creation to its destruction.
class DrivenAnimation : public Component, public IAnimation {
 public:
  using Component::Component;
  void OnCreated() override;
  void OnDestroyed() override;

 private:
  Ref<AnimationManager> manager_;
};

// Turns its object while it is seen: <Image sprite="rays" rotation="30"/>
class RotationAnimation : public DrivenAnimation {
 public:
  using DrivenAnimation::DrivenAnimation;
  float rotation = 0;          // degrees a second, clockwise
  bool alwaysAnimate = false;  // also while nobody sees it

  void Read(const Attributes& attributes) override;
  void Animate(float deltaTime) override;

 private:
  bool IsVisible() const;
};

// Scales its object by a curve over time: <Image sizeCurve="0: 1; 0.5: 1.1; 1: 1" repeats="yes"/>
class UISizeAnimation : public DrivenAnimation {
 public:
  using DrivenAnimation::DrivenAnimation;
  Curve animationCurve;

  void Read(const Attributes& attributes) override;
  void Animate(float deltaTime) override;

 private:
  float time_ = 0;
};
