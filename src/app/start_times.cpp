/*
 * Times one step at a time on a steady clock; beginning a step first reports the one before.
 */
#include "app/start_times.h"

#include "base/log.h"

void StepTimes::Begin(std::string_view step) {
  End();
  step_ = step;
  isGate_ = false;
  start_ = std::chrono::steady_clock::now();
}

void StepTimes::BeginGate(std::string_view gate) {
  Begin(gate);
  isGate_ = true;
}

void StepTimes::End() {
  if (step_.empty()) return;
  const std::chrono::duration<double> time = std::chrono::steady_clock::now() - start_;
  if (isGate_) {
    LogInfo("The start waited {:.2f} s for {}", time.count(), step_);
  } else if (time.count() >= kLongStep) {
    // A step of 0.004 s stays silent, one of 0.25 s is logged as 250 ms.
    LogInfo("The start took {:.0f} ms for {}", time.count() * 1000, step_);
  }
  step_.clear();
}
