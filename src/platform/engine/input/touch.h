#pragma once

#include "base/geometry.h"

// One finger on the screen; the mouse is finger 0. Places are pixels of the 1080 x 1920 screen.
struct Touch {
  int finger = 0;
  Vec2 at = {};
  Vec2 start = {};     // where it came down
  Vec2 moved = {};     // since the last frame
  double seconds = 0;  // since it came down
};

// A component that fingers reach. A press goes to the frontmost object under the finger that has
// one; what it does not take (by its return value) goes on to the parents.
class Touchable {
 public:
  virtual ~Touchable() = default;

  virtual bool OnPress(const Touch& touch) { return false; }
  virtual void OnRelease(const Touch& touch) {}  // anywhere, by the finger that pressed it
  virtual void OnClick(const Touch& touch) {}    // released on it without a drag
  virtual void OnExit(const Touch& touch) {}     // the finger left it, or a drag took it away

  // Asked when the finger has moved far enough; who answers true has the finger from now on.
  virtual bool OnDragBegin(const Touch& touch) { return false; }
  virtual void OnDrag(const Touch& touch) {}
  virtual void OnDragEnd(const Touch& touch) {}

  // The wheel turns over it. Above 0: away from the player, which shows what is further up.
  virtual bool OnWheel(float notches) { return false; }

  virtual bool Costs() const { return false; }      // a tap pays, spends or uses something at once
  virtual float TouchPadding() const { return 0; }  // pixels by which it is larger for fingers
  virtual bool IsTouchableAt(Vec2 at) const { return true; }  // false: what lies behind is touched
};
