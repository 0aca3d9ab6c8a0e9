#include "board/board_steps.h"

#include <algorithm>

void BoardSteps::Run(BoardStage stage, const BoardVisit& visit) {
  const std::vector<TypeKey>& order = orders_[stage];
  std::vector<Row> rows = rows_[stage];
  std::ranges::stable_sort(rows, {}, [&order](const Row& row) {
    return std::ranges::find(order, row.type) - order.begin();
  });
  for (const Row& row : rows) row.step(models_, visit);
}
