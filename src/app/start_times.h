#pragma once

#include <chrono>
#include <string>
#include <string_view>

// Says in the log which steps of a start take long:
//   times.Begin("the save");   // ends the step before
class StepTimes {
 public:
  ~StepTimes() { End(); }
  void Begin(std::string_view step);
  void BeginGate(std::string_view gate);  // always told: it is waited for on purpose
  void End();

 private:
  static constexpr double kLongStep = 0.01;  // seconds

  std::string step_;  // empty: none
  bool isGate_ = false;
  std::chrono::steady_clock::time_point start_;
};
