/*
 * Looks up the last threshold below a key and tests the key against its interval.
 */
#include "toolkit/milestone_interval.h"

#include <algorithm>

std::optional<int> MilestoneInterval::TryGetInterval(int key) const {
  // Guarantees that the search from the back finds an entry.
  if (intervals_.empty() || intervals_.front().first >= key) return std::nullopt;
  const auto last = std::find_if(intervals_.rbegin(), intervals_.rend(),
                                 [key](const auto& entry) { return entry.first < key; });
  const int interval = last->second;
  // The key itself is divided, not its distance from the threshold. Zero must be refused before
  // the division.
  if (interval == 0 || interval == -1 || key % interval != 0) return std::nullopt;
  return interval;
}
