#pragma once

#include "platform/engine/scene/component.h"
#include "platform/engine/scene/stage.h"

// The part of the screen that notches and system bars leave free. A scope that offers none has all
// that the window shows: in a taller one, that is more than the screen.
struct SafeArea {
  Rect rect = {0, 0, kScreenSize.x, kScreenSize.y};

  float Above() const { return rect.Top(); }  // pixels that are covered there; below 0: to be had
  float Below() const { return kScreenSize.y - rect.Bottom(); }
};

SafeArea SafeAreaOf(const Object& object);

enum class SafeAreaSettings { Default, MoveUpwards, MoveDownwards, SnapTop, SnapBottom, Shrink };
enum class SafeAreaMoveDirection { None, Upwards, Downwards, Top, Bottom };

// Moves its object, or another one, out of what is covered when it starts, and anew with the
// window:
//   safeArea="down" keeps its distance from the upper edge, "up" from the lower one, "top" and
//   "bottom" leave none, "shrink" moves both edges, "default" moves what is covered.
class KeepInsideSafeArea : public Component {
 public:
  using Component::Component;

  Ref<Object> target;  // none: its own object
  SafeAreaSettings settings = SafeAreaSettings::Default;

  float OffsetY() const { return offsetY_; }  // by which it was moved; below 0: upwards
  SafeAreaMoveDirection MovedDirection() const { return movedDirection_; }

  void Read(const Attributes& attributes) override;
  void OnStarted() override;

 private:
  SafeAreaSettings Choose(const Object& moved, const SafeArea& area) const;
  void Keep();
  void TakeBack();
  void Move(Object& moved, SafeAreaMoveDirection direction, float pixels);

  SafeArea shrunk_;
  float offsetY_ = 0;
  SafeAreaMoveDirection movedDirection_ = SafeAreaMoveDirection::None;
};

// Ends its object above the system bar at the bottom, once when it starts: safeBottom="yes".
class SafeAreaHeightAdjustment : public Component {
 public:
  using Component::Component;
  void OnStarted() override;
};
