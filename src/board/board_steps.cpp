/*
 * Runs the steps of one stage in the order set for it, and logs what the two lists lack.
 */
#include "board/board_steps.h"

#include <algorithm>

#include "base/log.h"

void BoardSteps::Run(BoardStage stage, const BoardVisit& visit) {
  const std::vector<Turn>& order = orders_[stage];
  const auto turnOf = [&order](const Row& row) {
    return std::ranges::find(order, row.type, &Turn::type);
  };
  // A copy, so the sort leaves the order of registration alone.
  std::vector<Row> rows = rows_[stage];
  for (const Turn& turn : order) {
    if (std::ranges::find(rows, turn.type, &Row::type) != rows.end()) continue;
    LogError("{} has a row in the order of the board's steps, and no step", turn.name);
  }
  // Rows without a turn get end() and sort last, as registered among themselves.
  std::ranges::stable_sort(rows, {}, turnOf);
  for (const Row& row : rows) {
    if (!order.empty() && turnOf(row) == order.end()) {
      LogError("{} has no row in the order of the board's steps", row.name);
    }
    row.step(models_, visit);
  }
}
