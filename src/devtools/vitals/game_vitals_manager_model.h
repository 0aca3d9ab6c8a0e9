#pragma once

#include <vector>

#include "base/coroutine_runner.h"
#include "devtools/vitals/game_vitals.h"

class IUnscaledTimeProvider;

// The frame rate of the last minute, one sample a second while a map is played. The time on the
// board and the time on the map count apart.
class GameVitalsManagerModel : public IGameVitalsManagerModel {
 public:
  GameVitalsManagerModel(ICoroutineRunner& runner, const IUnscaledTimeProvider& time)
      : time_(time), sampling_(runner) {}

  int AverageBoardClosedFps() const override { return closed_.average; }
  int AverageBoardOpenFps() const override { return open_.average; }
  float ReservedMemoryInMb() const override;
  float AllocatedMemoryInMb() const override;

  void SetBoardState(bool isOpen) override { isBoardOpen_ = isOpen; }
  void HandleMapStarted() override;
  void Continue() override;
  void Stop() override { sampling_.Stop(); }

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
  Samples closed_;
  Samples open_;
  bool isBoardOpen_ = false;
  UniqueCoroutine sampling_;
};
