#pragma once

#include <vector>

#include "base/coroutine_runner.h"

class IUnscaledTimeProvider;
class Shell;

// The frame rate of the last minute, one sample a second while a map is played. The time on the
// board and the time on the map count apart.
class GameVitalsManagerModel {
 public:
  GameVitalsManagerModel(ICoroutineRunner& runner, const IUnscaledTimeProvider& time,
                         const Shell& shell)
      : time_(time), shell_(shell), sampling_(runner) {}

  int AverageBoardClosedFps() const { return closed_.average; }
  int AverageBoardOpenFps() const { return open_.average; }
  float ReservedMemoryInMb() const;
  float AllocatedMemoryInMb() const;

  void SetBoardState(bool isOpen) { isBoardOpen_ = isOpen; }
  void HandleMapStarted();
  void Continue();
  void Stop() { sampling_.Stop(); }

 private:
  struct Samples {
    std::vector<float> rates;  // a ring
    size_t next = 0;
    int average = 0;

    void Add(float rate);
  };

  static Routine Sample(GameVitalsManagerModel& self);
  void TakeSample();

  const IUnscaledTimeProvider& time_;
  const Shell& shell_;
  Samples closed_;
  Samples open_;
  bool isBoardOpen_ = false;
  UniqueCoroutine sampling_;
};
