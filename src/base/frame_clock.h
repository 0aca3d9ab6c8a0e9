#pragma once

// The time of the frame loop, in seconds. Rules that wait read game time: it stands while the game
// is paused and runs slower or faster with `timeScale`. Real time goes on.
class FrameClock {
 public:
  double timeScale = 1;
  bool isPaused = false;

  // A late frame (suspend, debugger) counts as so much game time at most.
  static constexpr double kLongestFrame = 0.33;

  // Begins the next frame, `passed` real seconds after the last one.
  void Advance(double passed);

  double Time() const { return time_; }
  double DeltaTime() const { return deltaTime_; }
  double RealTime() const { return realTime_; }
  double RealDeltaTime() const { return realDeltaTime_; }
  long Frame() const { return frame_; }

 private:
  double time_ = 0;
  double deltaTime_ = 0;
  double realTime_ = 0;
  double realDeltaTime_ = 0;
  long frame_ = 0;
};
