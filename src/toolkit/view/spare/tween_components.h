#pragma once

#include "toolkit/view/tween_manager.h"

// Kinds of tween for templates. Each reads its end value from to="...".

class FadeTween : public TweenManager {
 public:
  using TweenManager::TweenManager;
  float FadeEndValue = 0;
  void Read(const Attributes& attributes) override;

 protected:
  std::shared_ptr<ValueTween> TriggerTween() override;
};

class MoveTween : public TweenManager {
 public:
  using TweenManager::TweenManager;
  Vec2 TargetDestination;
  bool localMove = true;  // world="yes": the centre on the screen instead of its place
  void Read(const Attributes& attributes) override;

 protected:
  std::shared_ptr<ValueTween> TriggerTween() override;
};

class RectMoveTween : public TweenManager {
 public:
  using TweenManager::TweenManager;
  Vec2 TargetAnchoredDestination;
  void Read(const Attributes& attributes) override;

 protected:
  std::shared_ptr<ValueTween> TriggerTween() override;
};

class ScaleTween : public TweenManager {
 public:
  using TweenManager::TweenManager;
  Vec2 ScaleTarget;
  void Read(const Attributes& attributes) override;

 protected:
  std::shared_ptr<ValueTween> TriggerTween() override;
};

class RectSizeDeltaTween : public TweenManager {
 public:
  using TweenManager::TweenManager;
  Vec2 TargetScale;
  void Read(const Attributes& attributes) override;

 protected:
  std::shared_ptr<ValueTween> TriggerTween() override;
};

// FullPath turns as often as the angle says, Shortest never more than half a turn, Add by the
// angle from where it stands: turns="shortest" or "add".
enum class RotateMode { FullPath, Shortest, Add };

class RotateTween : public TweenManager {
 public:
  using TweenManager::TweenManager;
  float RotatingTarget = 0;  // degrees, clockwise
  RotateMode rotateMode = RotateMode::FullPath;
  bool localRotate = true;  // world="yes": as seen on the screen
  void Read(const Attributes& attributes) override;

 protected:
  std::shared_ptr<ValueTween> TriggerTween() override;
};
