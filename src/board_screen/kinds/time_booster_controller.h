/*
 * Listens to the booster model while enabled and runs the wave as a coroutine it owns, so
 * disabling ends both the listening and a wave under way.
 */
#pragma once

#include "base/coroutine_runner.h"
#include "board_screen/board_presenter.h"

class BoardCells;
class BoardGrid;
class ITimeBoosterModel;
class TopBarView;

// When time is skipped, a wave runs up the board and into the energy.
class TimeBoosterController : public BoardPresenter {
 public:
  TimeBoosterController(const ITimeBoosterModel& booster, const BoardGrid& grid, BoardCells& cells,
                        const TopBarView& topBar, ICoroutineRunner& runner)
      : booster_(booster), grid_(grid), cells_(cells), topBar_(topBar), wave_(runner) {}

  void Enable() override;
  void Disable() override;

 private:
  Routine AnimateTimeBoost();

  const ITimeBoosterModel& booster_;
  const BoardGrid& grid_;
  BoardCells& cells_;
  const TopBarView& topBar_;
  // Kept as a member so that Disable can stop it midway.
  UniqueCoroutine wave_;
  Subscription activation_;
};
