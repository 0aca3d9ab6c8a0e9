/*
 * Works out where a piece of a picture or a plain area lands on the screen and writes that into a
 * stroke. PlacePiece fills in source, area, pivot, angle and flip, PlaceArea the area alone; other
 * fields, such as the colour, are left to the caller.
 */
#include "platform/engine/drawing/painter_pieces.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>

#include "platform/engine/drawing/painter_stroke.h"

// Rounds to the nearest byte: 0.5 gives 127.5 + 0.5 = 128, and 1 stays at 255.
std::uint8_t ToByte(float part) {
  return static_cast<std::uint8_t>(std::clamp(part, 0.f, 1.f) * 255 + 0.5f);
}

void SetColor(Stroke& stroke, Color color) {
  const float parts[] = {color.r, color.g, color.b, color.a};
  std::transform(std::begin(parts), std::end(parts), stroke.color, ToByte);
}

// Rounds the edges, not the size, so neighbours that share an edge still do: 0 to 10.4 and 10.4 to
// 20.8 become 0 to 10 and 10 to 21, without a gap.
Rect OnWholePixels(const Rect& area) {
  const float left = std::floor(area.x + 0.5f);
  const float top = std::floor(area.y + 0.5f);
  return {left, top, std::floor(area.Right() + 0.5f) - left,
          std::floor(area.Bottom() + 0.5f) - top};
}

bool PlacePiece(const PainterView& view, const PicturePiece& piece, const Pose& pose,
                Stroke& stroke) {
  const Strip& column = piece.column;
  const Strip& row = piece.row;
  const int width = column.sourceTo - column.sourceFrom;
  const int height = row.sourceTo - row.sourceFrom;
  // Mirrored, a column counts from the other side: 0 to 30 of a picture 100 wide starts at 70.
  const float left = piece.mirrored ? piece.pictureWidth - column.to : column.from;
  // The corner as the pose places it. It also becomes the pivot of a turned piece, so the turn
  // leaves it where it is.
  const Vec2 corner = view.FromScreen(pose.Apply({left, row.from}));
  const Vec2 size{(column.to - column.from) * std::abs(pose.scale.x) * view.scale,
                  (row.to - row.from) * std::abs(pose.scale.y) * view.scale};
  const bool leftwards = pose.scale.x < 0;
  const bool upwards = pose.scale.y < 0;
  // With a negative scale the piece extends left or up from the corner, while the area needs its
  // least corner and a positive size.
  Rect area{leftwards ? corner.x - size.x : corner.x, upwards ? corner.y - size.y : corner.y,
            size.x, size.y};
  int flip = SDL_FLIP_NONE;
  // A mirrored piece under a negative scale is turned over twice, which is no flip at all.
  if (piece.mirrored != leftwards) flip |= SDL_FLIP_HORIZONTAL;
  if (upwards) flip |= SDL_FLIP_VERTICAL;

  // Whole pixels keep letters and cells sharp; only what grows or shrinks smoothly needs more.
  const bool unscaled = std::abs(size.x - static_cast<float>(width)) < 0.01f &&
                        std::abs(size.y - static_cast<float>(height)) < 0.01f;
  if (pose.angle == 0 && (unscaled || piece.alwaysWhole)) area = OnWholePixels(area);
  // Rounding can leave nothing of a thin piece: 10 to 10.4 becomes 10 to 10. The stroke is then
  // left untouched.
  if (area.width <= 0 || area.height <= 0) return false;
  stroke.source = {column.sourceFrom, row.sourceFrom, width, height};
  stroke.area = area;
  // Upright, what moves by less than a pixel is still the same stroke.
  stroke.pivot = pose.angle == 0 ? Vec2{} : corner - area.Corner();
  stroke.angle = pose.angle;
  stroke.flip = static_cast<std::uint8_t>(flip);
  return true;
}

bool PlaceArea(const PainterView& view, const Rect& area, const Pose& pose, Stroke& stroke) {
  const Vec2 first = view.FromScreen(pose.Apply(area.Corner()));
  const Vec2 third = view.FromScreen(pose.Apply({area.Right(), area.Bottom()}));
  // Either corner may be the lesser one after a negative scale; the minimum and the distance hold
  // for both cases.
  stroke.area = OnWholePixels({std::min(first.x, third.x), std::min(first.y, third.y),
                               std::abs(third.x - first.x), std::abs(third.y - first.y)});
  return stroke.area.width > 0 && stroke.area.height > 0;
}
