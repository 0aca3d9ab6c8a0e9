#pragma once

#include <vector>

#include "base/geometry.h"

class Blockers;
class Object;
class Stage;

// Tells what lies under a point of the screen.
class TouchHits {
 public:
  TouchHits(Stage& stage, const Blockers& blockers) : stage_(stage), blockers_(blockers) {}

  // The frontmost object there with a Touchable. One that is `held` may be left a little: it often
  // shrinks or moves while it is pressed.
  Object* Front(Vec2 at, const Object* held = nullptr) const;
  std::vector<Object*> All(Vec2 at) const;  // from front to back

  // How far the content of the list around this price has to move until the thing can be seen that
  // is for sale there. It may be out of the window, or behind a sign. Zero: its middle is seen.
  Vec2 WayToThing(const Object& price) const;

  // Shown, interactable with all its parents, and not blocked.
  bool IsReachable(const Object& object) const;

 private:
  Stage& stage_;
  const Blockers& blockers_;
};
