/*
 * Walks lists of rows over one scope: one pass builds the objects, another runs the start function
 * that Starts holds for the row's type. Neither pass stops at a row it cannot serve; the names are
 * collected and logged as one error at the end. ReportForgotten checks the other way round, from
 * the registered starts to the rows.
 */
#include "app/start_order.h"

#include <fmt/ranges.h>

#include <algorithm>

#include "app/start_times.h"
#include "base/log.h"

#ifdef NDEBUG
static constexpr bool kNamesEarlyOnes = false;
#else
static constexpr bool kNamesEarlyOnes = true;
#endif

// In one line: where one class is missing, others that need it often are, too.
static void ReportMissing(const std::vector<std::string_view>& names, std::string_view what) {
  if (!names.empty()) LogError("These rows find no {}: {}", what, fmt::join(names, ", "));
}

void RunInOrder(std::span<const StartRow> rows, Scope& scope) {
  const Starts& starts = scope.Get<Starts>();
  StepTimes times;
  std::vector<std::string_view> missing;
  for (const StartRow& row : rows) {
    const Starts::Start* start = starts.Find(row.type);
    if (!start) {
      missing.push_back(row.name);
      continue;
    }
    // This also ends the step before. The last step ends in the destructor of times, when the
    // function returns.
    times.Begin(row.name);
    (*start)(scope);
  }
  ReportMissing(missing, "start");
}

void BuildInOrder(std::span<const StartRow> rows, Scope& scope) {
  std::vector<const StartRow*> waiting;
  for (const StartRow& row : rows) {
    // Only what is unmade on entry is watched, so objects made earlier are not reported.
    if (kNamesEarlyOnes && !scope.IsMade(row.type)) waiting.push_back(&row);
  }
  std::vector<std::string_view> missing;
  for (const StartRow& row : rows) {
    if (!row.build(scope)) missing.push_back(row.name);
    // If the first row's constructor needs the second row's class, building the first makes both:
    // the second is logged as early, and both leave the list. Leaving it keeps each to one
    // message.
    std::erase_if(waiting, [&](const StartRow* other) {
      const bool isEarly = other != &row && scope.IsMade(other->type);
      if (isEarly) LogInfo("{} is made before its row, for {}", other->name, row.name);
      return isEarly || other == &row;
    });
  }
  ReportMissing(missing, "class");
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
