/*
 * Plays an animation row by row over the board cells when the booster model reports an activation,
 * then bounces the energy display in the top bar.
 */
#include "board_screen/kinds/time_booster_controller.h"

#include "board/cells/board_grid.h"
#include "board_screen/cells/board_cells.h"
#include "hud/view/top_bar_view.h"
#include "items/collectibles/time_booster_model.h"

static constexpr double kSecondsPerWaveRow = 0.1;

void TimeBoosterController::Enable() {
  activation_ =
      booster_.OnTimeBoostActivated.Subscribe([this] { wave_.Start(AnimateTimeBoost()); });
}

void TimeBoosterController::Disable() {
  activation_ = {};
  wave_.Stop();
}

Routine TimeBoosterController::AnimateTimeBoost() {
  // Counts down from the last row: with 9 rows the wave visits row 8 first and row 0 last.
  // Position().x is the row.
  for (int row = grid_.Rows() - 1; row >= 0; --row) {
    for (const auto& cell : cells_) {
      if (cell->Model()->Position().x == row) cell->PlayTimeBoostAnimation();
    }
    co_await Seconds(kSecondsPerWaveRow);
  }
  co_await Seconds(kSecondsPerWaveRow);
  topBar_.Energy().PlayBounceAnimation();
}
