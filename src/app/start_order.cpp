#include "app/start_order.h"

#include <algorithm>

#include "app/start_times.h"
#include "base/log.h"

void RunInOrder(std::string_view what, std::span<const StartRow> rows, Scope& scope) {
  const Starts& starts = scope.Get<Starts>();
  StepTimes times;
  int missing = 0;
  for (const StartRow& row : rows) {
    const auto start = starts.starts_.find(row.type);
    if (start == starts.starts_.end()) {
      ++missing;
    } else {
      times.Begin(row.name);
      start->second(scope);
    }
  }
  if (missing > 0) LogInfo("{}: {} of {} are not built yet", what, missing, rows.size());
}

void BuildInOrder(std::string_view what, std::span<const StartRow> rows, Scope& scope) {
  const auto missing =
      std::ranges::count_if(rows, [&scope](const StartRow& row) { return !row.build(scope); });
  if (missing > 0) LogInfo("{}: {} of {} are not built yet", what, missing, rows.size());
}
