#pragma once

#include <cstddef>
#include <vector>

#include "platform/engine/drawing/painter_changes.h"

// The order in which a graphics card gets a frame. Its driver is paid by the change of texture, so
// a stroke moves up to the last one like it, as long as it overtakes nothing that it touches.
class StrokeBatches {
 public:
  // Indices into both lists; good until the next call.
  const std::vector<std::size_t>& Order(const std::vector<Stroke>& strokes,
                                        const std::vector<PixelArea>& reaches);

 private:
  std::vector<std::size_t> order_;
};
