#pragma once

#include <vector>

#include "base/geometry.h"

class Blockers;
class Object;
class Stage;
struct Shown;

// Tells what lies under a point of the screen.
class TouchHits {
 public:
  TouchHits(Stage& stage, const Blockers& blockers) : stage_(stage), blockers_(blockers) {}

  // The frontmost object there with a Touchable. One that is `held` may be left a little: it often
  // shrinks or moves while it is pressed.
  Object* Front(Vec2 at, const Object* held = nullptr) const;
  // The same in what the stage has collected, for whoever asks for many places at once.
  static Object* Front(const std::vector<Shown>& all, Vec2 at, const Object* held = nullptr);
  std::vector<Object*> All(Vec2 at) const;  // from front to back

  // Whether at least half of the thing can be seen that is for sale at this price. In a list it may
  // have been moved out of sight; it stands opposite its price on the same card.
  static bool IsThingSeen(const std::vector<Shown>& all, const Object& price);

  // Shown, interactable with all its parents, and not blocked.
  bool IsReachable(const Object& object) const;

 private:
  Stage& stage_;
  const Blockers& blockers_;
};
