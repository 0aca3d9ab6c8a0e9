#include "app/start_order.h"

#include "app/start_times.h"
#include "base/log.h"

void RunInOrder(std::span<const StartRow> rows, Scope& scope) {
  const Starts& starts = scope.Get<Starts>();
  StepTimes times;
  for (const StartRow& row : rows) {
    const Starts::Start* start = starts.Find(row.type);
    if (!start) continue;
    times.Begin(row.name);
    (*start)(scope);
  }
}

void BuildInOrder(std::span<const StartRow> rows, Scope& scope) {
  for (const StartRow& row : rows) {
    if (!row.build(scope)) MissingParts::Add(scope, row.name);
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
