#pragma once

#include <cstdint>

#include "platform/engine/drawing/painter_strips.h"
#include "platform/engine/drawing/painter_view.h"
#include "platform/engine/scene/pose.h"

struct Stroke;

std::uint8_t ToByte(float part);  // of a colour
void SetColor(Stroke& stroke, Color color);
Rect OnWholePixels(const Rect& area);

// Where a column and a row of a picture meet.
struct PicturePiece {
  Strip column;
  Strip row;
  float pictureWidth = 0;
  bool mirrored = false;
  bool alwaysWhole = false;  // on whole pixels even while it grows or shrinks
};

// Both say false when there is nothing to be drawn.
bool PlacePiece(const PainterView& view, const PicturePiece& piece, const Pose& pose,
                Stroke& stroke);
bool PlaceArea(const PainterView& view, const Rect& area, const Pose& pose, Stroke& stroke);
