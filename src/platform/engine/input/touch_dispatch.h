#pragma once

#include <vector>

#include "base/ref.h"
#include "platform/engine/input/touch_finger.h"
#include "platform/engine/scene/component.h"

class TouchHits;

// Tells the components what the fingers do to them.
class TouchDispatch {
 public:
  explicit TouchDispatch(const TouchHits& hits) : hits_(hits) {}

  void Handle(const Finger& finger);         // once a frame, from its press to its release
  bool Wheel(Vec2 at, float notches) const;  // false: nobody there takes it

 private:
  using Takers = std::vector<Ref<Component>>;  // the components of one object that said yes

  // What one finger holds.
  struct Grip {
    int finger = 0;
    Ref<Object> touched;  // the frontmost object under the press
    Takers pressed;
    Takers dragged;
    bool canClick = false;
    bool wasDragAsked = false;
  };

  Grip Press(const Finger& finger) const;
  void CheckClick(Grip& grip, const Finger& finger) const;
  void CheckDrag(Grip& grip, const Touch& touch) const;
  void Drag(Grip& grip, const Finger& finger) const;
  void Release(Grip& grip, const Touch& touch) const;
  bool ShowsThing(const Grip& grip) const;
  void LosePress(Grip& grip, const Touch& touch) const;
  bool IsReachable(const Takers& takers) const;

  template <class Question>
  Takers Ask(const Ref<Object>& first, const Question& question) const;

  const TouchHits& hits_;
  std::vector<Grip> grips_;
};
