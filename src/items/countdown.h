#pragma once

#include <functional>

#include "base/coroutine_runner.h"
#include "base/date_time.h"

// Watches the time that is left until a moment: at once, and then every so often. The moment is
// its owner's, who may move it meanwhile, and who may die in either call.
class Countdown {
 public:
  struct Watch {
    double interval = 1;  // seconds
    std::function<TimeSpan()> timeLeft;
    std::function<void(TimeSpan)> onTick;  // while there is time left
    std::function<void()> onEnd;
  };

  explicit Countdown(ICoroutineRunner& runner) : run_(runner) {}

  void Start(Watch watch);  // instead of the one that runs
  void Stop() { run_.Stop(); }

 private:
  UniqueCoroutine run_;
};
