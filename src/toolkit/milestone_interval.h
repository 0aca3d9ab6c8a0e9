#pragma once

#include <optional>
#include <utility>
#include <vector>

// Says at which counts something is worth reporting: from each threshold on, every so many. Of
// {{0, 5}, {60, 15}} these are 5, 10 ... 60, 75, 90 ... An interval of -1 ends the reports.
class MilestoneInterval {
 public:
  using Intervals = std::vector<std::pair<int, int>>;  // threshold and interval, ascending

  explicit MilestoneInterval(Intervals intervals) : intervals_(std::move(intervals)) {}

  std::optional<int> TryGetInterval(int key) const;  // the interval, when the key is a milestone

 private:
  Intervals intervals_;
};
