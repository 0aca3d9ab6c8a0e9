/*
 * Sorts strokes into runs that share texture, blend and clip, without changing what is seen.
 */
#include "platform/engine/drawing/painter_batches.h"

#include <algorithm>

static bool IsOneBatch(const Stroke& a, const Stroke& b) {
  return a.texture == b.texture && a.blend == b.blend && a.clip == b.clip;
}

const std::vector<std::size_t>& StrokeBatches::Order(const std::vector<Stroke>& strokes,
                                                     const std::vector<PixelArea>& reaches) {
  order_.clear();
  for (std::size_t next = 0; next < strokes.size(); ++next) {
    const auto isAlike = [&](std::size_t other) {
      return IsOneBatch(strokes[other], strokes[next]);
    };
    // Walks back to the nearest stroke that is alike or touches this one.
    const auto stop = std::find_if(order_.rbegin(), order_.rend(), [&](std::size_t other) {
      return isAlike(other) || !Overlap(reaches[other], reaches[next]).IsEmpty();
    });
    const bool joins = stop != order_.rend() && isAlike(*stop);
    // base() lies just behind the stroke found: with {0, 1} and 2 like 0, the order becomes {0, 2,
    // 1}.
    order_.insert(joins ? stop.base() : order_.end(), next);
  }
  return order_;
}
