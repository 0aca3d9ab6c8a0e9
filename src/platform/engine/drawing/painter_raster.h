#pragma once

#include "platform/engine/drawing/painter_changes.h"
#include "platform/engine/drawing/painter_pixels.h"

// Painting without a graphics card. SDL can do it too, but it scales and turns a whole picture for
// any part of it that is wanted, and fades or tints it one channel at a time.

// Paints what lies of a stroke in `area`, which is within its reach and within the target. A pixel
// gets the same colour whatever area it is painted with. `texture` is empty for a plain colour,
// which is always blended.
void RasterStroke(const PixelView& target, const PixelArea& area, const Stroke& stroke,
                  const PixelView& texture);

bool IsPixelForPixel(const Stroke& stroke);  // neither scaled, turned nor mirrored
