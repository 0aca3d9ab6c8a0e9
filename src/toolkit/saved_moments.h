#pragma once

#include <algorithm>

#include "base/date_time.h"

// Clocks are set right now and then. What was saved while one was ahead lies in the future, and a
// timer that believed it would stand still until then. So every timer reads its saved moments
// through these, when its map starts and whenever it looks at the clock, and keeps the answer.

// Nothing has begun in the future: such a start counts as now.
[[nodiscard]] constexpr DateTime TrustedStart(DateTime saved, DateTime now) {
  return std::min(saved, now);
}

// Nothing has more than its full length to go. The whole length counts from now.
[[nodiscard]] inline DateTime TrustedEnd(DateTime saved, DateTime now, TimeSpan fullLength) {
  return std::min(saved, now + fullLength);
}
