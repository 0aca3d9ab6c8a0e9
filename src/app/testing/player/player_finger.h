#pragma once

#include <functional>

#include "base/geometry.h"

class Journey;
struct PlayerKind;

// From where to where a finger goes on the screen; for a tap both are the same.
struct Gesture {
  Vec2 from;
  Vec2 to;
};

// All that the simulated player can do to the game: touch it, and let time pass.
class PlayerFinger {
 public:
  struct GameHasEnded {};  // thrown from all of these, when `afterFrame` has ended it

  static constexpr double kShortFrame = 1.0 / 60;

  PlayerFinger(Journey& journey, const PlayerKind& kind, std::function<void()> afterFrame)
      : journey_(journey), kind_(kind), afterFrame_(std::move(afterFrame)) {}

  void Make(const Gesture& gesture);
  void Wait(double seconds);
  void Think(double seconds);  // for as long as his kind takes over it

  double SecondsPassed() const { return secondsPassed_; }

 private:
  void Drag(const Gesture& gesture);
  void Frame(double seconds);

  Journey& journey_;
  const PlayerKind& kind_;
  std::function<void()> afterFrame_;
  double secondsPassed_ = 0;
};
