#pragma once

// The time of the frame loop, in seconds. Rules that wait read game time: it stands while the game
// is paused and runs slower or faster with `timeScale`. Real time goes on.
class FrameClock {
 public:
  double timeScale = 1;
  bool isPaused = false;

  // Begins the next frame. `gameSeconds` is less than `realSeconds` after a stop of the machine.
  void Advance(double realSeconds, double gameSeconds);
  void Advance(double seconds) { Advance(seconds, seconds); }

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
