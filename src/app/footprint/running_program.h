#pragma once

#include <sys/types.h>

#include <cstdio>
#include <string>

#include "base/geometry.h"

double SecondsOn(clockid_t clock);

// The most that a process has had resident since it began.
double PeakMegabytesOf(pid_t process);

// The real game in its window, seen from outside. It is closed when this object dies.
class RunningProgram {
 public:
  // Returns when the game says that it is there; throws when it ends instead.
  RunningProgram(const std::string& program, const std::string& dataFolder);
  ~RunningProgram();
  RunningProgram(const RunningProgram&) = delete;

  double SecondsToStart() const { return secondsToStart_; }
  double PeakMegabytes() const { return PeakMegabytesOf(process_); }
  double PercentOfACoreOver(double seconds) const;  // of all its threads

  // In pixels of the screen of 1080 x 1920.
  void Click(Vec2 at) const;
  void Drag(Vec2 from, Vec2 to) const;

  void TakePicture(const std::string& file) const;

 private:
  void End();

  pid_t process_ = 0;
  std::FILE* output_ = nullptr;
  double secondsToStart_ = 0;
};
