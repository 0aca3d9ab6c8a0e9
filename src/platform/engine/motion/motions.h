#pragma once

#include <memory>
#include <vector>

#include "platform/engine/motion/clip_library.h"
#include "platform/engine/motion/ending.h"
#include "platform/engine/motion/tween.h"

class FrameClock;
class Resources;

struct TweenOptions {
  double delay = 0;
  Ease ease = Ease::OutQuad;
  int rounds = 1;  // below 0: endless
  TweenLoop loop = TweenLoop::Restart;
  bool isRealTime = false;
};

// Everything that moves in one game. What stands still costs nothing.
class Motions {
 public:
  Motions(const FrameClock& clock, EndingQueue& endings, const Resources& resources);
  ~Motions();

  // Its clock starts in the next frame, so that its first pose is seen.
  Ending Start(std::shared_ptr<Motion> motion);

  Ending Move(Object& object, Vec2 at, double seconds, const TweenOptions& options = {});
  Ending Scale(Object& object, Vec2 scale, double seconds, const TweenOptions& options = {});
  Ending Turn(Object& object, float angle, double seconds, const TweenOptions& options = {});
  Ending Fade(Object& object, float opacity, double seconds, const TweenOptions& options = {});
  Ending Change(TweenValue value, Vec2 end, double seconds, const TweenOptions& options = {});

  void Step();  // once a frame, after the routines

  ClipLibrary clips;

 private:
  struct Moving {
    std::shared_ptr<Motion> motion;
    Ending ending;
    long firstFrame;
    bool isOver;
  };
  void StepOne(size_t index);

  const FrameClock& clock_;
  EndingQueue& endings_;
  std::vector<Moving> moving_;
  std::vector<std::shared_ptr<Motion>> ended_;
};
