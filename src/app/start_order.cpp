#include "app/start_order.h"

#include <algorithm>

#include "app/start_times.h"
#include "base/log.h"

#ifdef NDEBUG
static constexpr bool kNamesEarlyOnes = false;
#else
static constexpr bool kNamesEarlyOnes = true;
#endif

void RunInOrder(std::span<const StartRow> rows, Scope& scope) {
  const Starts& starts = scope.Get<Starts>();
  StepTimes times;
  for (const StartRow& row : rows) {
    const Starts::Start* start = starts.Find(row.type);
    if (!start) {
      MissingParts::Add(scope, row.name);
      continue;
    }
    times.Begin(row.name);
    (*start)(scope);
  }
}

void BuildInOrder(std::span<const StartRow> rows, Scope& scope) {
  std::vector<const StartRow*> waiting;
  for (const StartRow& row : rows) {
    if (kNamesEarlyOnes && !scope.IsMade(row.type)) waiting.push_back(&row);
  }
  for (const StartRow& row : rows) {
    if (!row.build(scope)) MissingParts::Add(scope, row.name);
    std::erase_if(waiting, [&](const StartRow* other) {
      const bool isEarly = other != &row && scope.IsMade(other->type);
      if (isEarly) LogInfo("{} is made before its row, for {}", other->name, row.name);
      return isEarly || other == &row;
    });
  }
}

void ReportForgotten(std::initializer_list<std::span<const StartRow>> lists, Scope& scope) {
  const auto hasRow = [&](TypeKey type) {
    return std::ranges::any_of(lists, [type](std::span<const StartRow> rows) {
      return std::ranges::find(rows, type, &StartRow::type) != rows.end();
    });
  };
  for (const std::string_view name : scope.Get<Starts>().Forgotten(hasRow)) {
    LogError("{} never starts: it has no row in the order of {}", name, scope.Name());
  }
}

void MissingParts::Add(Scope& scope, std::string_view name) {
  if (auto* parts = scope.TryGet<MissingParts>()) parts->names_.insert(name);
}

void MissingParts::Tell(Scope& scope) {
  auto* parts = scope.TryGet<MissingParts>();
  if (!parts || parts->names_.size() == std::exchange(parts->told_, parts->names_.size())) return;
  LogInfo("{} parts of the game are not built yet", parts->told_);
}
