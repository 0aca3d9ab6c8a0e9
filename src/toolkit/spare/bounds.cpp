/*
 * Widens a low and a high corner over all rectangles and turns them back into a corner and a size.
 */
#include "toolkit/spare/bounds.h"

#include <algorithm>

Rect GetAggregatedBounds(const std::vector<Rect>& rectangles) {
  if (rectangles.empty()) return {};
  // Starting from zero instead would pull the origin into the result.
  const Rect& first = rectangles.front();
  Vec2 low = first.Corner();
  Vec2 high = low + first.Size();
  for (const Rect& rectangle : rectangles) {
    low = {std::min(low.x, rectangle.Left()), std::min(low.y, rectangle.Top())};
    high = {std::max(high.x, rectangle.Right()), std::max(high.y, rectangle.Bottom())};
  }
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}
