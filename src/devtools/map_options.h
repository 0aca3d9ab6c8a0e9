#pragma once

#include <utility>
#include <vector>

#include "base/scope.h"
#include "toolkit/debug_options.h"

// A number that the developer chooses for the rows around it. It must live longer.
inline DebugOption& AddChoice(DebugOptions& rows, const char* name, int& value) {
  return rows.AddValue<int>(
      name, [&value] { return value; }, [&value](int to) { value = to; });
}

// The rows of the debug panel that belong to a map. See docs/devtools.md.
class MapOptions {
 public:
  explicit MapOptions(IDebugOptionRegistry& panel) : panel_(panel) {}

  static MapOptions& Of(Scope& map) {
    if (!map.Has<MapOptions>()) map.Add<MapOptions>();
    return map.Get<MapOptions>();
  }

  // The panel has them until the map goes.
  void Show(DebugOptions rows, DebugPlace place = DebugPlace::Last) {
    holds_.push_back(panel_.Add(std::move(rows), place));
  }

 private:
  IDebugOptionRegistry& panel_;
  std::vector<IDebugOptionRegistry::Hold> holds_;
};
