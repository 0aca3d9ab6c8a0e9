/*
 * Draws one stroke into the target's pixels on the processor. RasterStroke chooses how to get at
 * the picture: shifted, scaled or turned rows, which all offer Row(y), or a plain colour when
 * there is no texture. LayRows takes these rows one by one, tints them if needed and copies, adds
 * or blends them, mostly four pixels at a time. Nothing here cuts the area to the target, so the
 * caller has to.
 */
#include "platform/engine/drawing/painter_raster.h"

#include <SDL.h>

#include <algorithm>
#include <vector>

#include "platform/engine/drawing/painter_quads.h"
#include "platform/engine/drawing/painter_sampling.h"

namespace {

constexpr std::uint32_t kUntinted = 0xFFFFFFFF;

std::uint32_t ColorOf(const Stroke& stroke) {
  const auto [red, green, blue, alpha] = stroke.color;
  return static_cast<std::uint32_t>(alpha) << 24 | red << 16 | green << 8 | blue;
}

// The part keeps the stride of the whole texture, so stepping to the next row skips what lies
// beside it. A source that sticks out gives an empty view.
PixelView PartOf(const PixelView& texture, const Stroke& stroke) {
  const auto [x, y, width, height] = stroke.source;
  if (x < 0 || y < 0 || x + width > texture.width || y + height > texture.height) return {};
  return {texture.Row(y) + x, width, height, texture.stride};
}

// Stretches 0 to 255 into 0 to 256, so that full alpha weighs exactly 256 and the shift by 8 gives
// back the upper pixel unchanged: 127 stays 127, 128 becomes 129.
Quad AlphaWeights(Quad quad) { return (quad >> 24) + (quad >> 31); }

// Multiplies channel by channel with the same stretched weight: 200 tinted by 128 gives (200 * 129
// + 128) >> 8 = 101, and 255 leaves it at 200. The largest sum, 65408, still fits into 16 bits.
Quad Tinted(Quad quad, std::uint32_t color) {
  const auto times = [](auto channels, auto by) {
    return (channels * (by + (by >> 7)) + 128) >> 8;
  };
  const QuadChannels own = QuadChannels::Of(quad);
  const QuadChannels tint = QuadChannels::Of(Quad{} + color);
  return QuadChannels{times(own.blueRed, tint.blueRed), times(own.greenAlpha, tint.greenAlpha)}
      .Pixels();
}

Quad Blended(Quad below, Quad above) {
  return MixChannels(QuadChannels::Of(below), QuadChannels::Of(above), AlphaWeights(above))
      .Pixels();
}

Quad Lit(Quad below, Quad light) {
  using Bytes = std::uint8_t __attribute__((vector_size(16)));
  // Blending over zero scales the light by its alpha. The sum is taken byte by byte and stops at
  // 255, so no channel carries into the next.
  return Quad(__builtin_elementwise_add_sat(Bytes(below), Bytes(Blended(Quad{}, light))));
}

// Calls `paint(x, count)` for a row of this width, a quad at a time.
[[gnu::always_inline]] inline void ForEachQuad(int width, const auto& paint) {
  // A width of 10 gives quads at 0 and 4, then single pixels at 8 and 9, so nothing beyond the row
  // is read or written.
  int x = 0;
  for (; x + kQuadPixels <= width; x += kQuadPixels) paint(x, kQuadPixels);
  for (; x < width; ++x) paint(x, 1);
}

void BlendRow(const std::uint32_t* row, std::uint32_t* target, int width) {
  ForEachQuad(width, [=](int x, int count) {
    const Quad quad = LoadQuad(row + x, count);
    if (IsAllClear(quad)) return;
    // Opaque quads spare reading the target. A single pixel does not take this way, as its three
    // empty neighbours are clear, but a weight of 256 gives the same result.
    const Quad seen = IsAllOpaque(quad) ? quad : Blended(LoadQuad(target + x, count), quad);
    StoreQuad(seen, target + x, count);
  });
}

void AddRow(const std::uint32_t* row, std::uint32_t* target, int width) {
  ForEachQuad(width, [=](int x, int count) {
    StoreQuad(Lit(LoadQuad(target + x, count), LoadQuad(row + x, count)), target + x, count);
  });
}

void TintRow(const std::uint32_t* row, std::uint32_t tint, std::uint32_t* tinted, int width) {
  ForEachQuad(width, [=](int x, int count) {
    StoreQuad(Tinted(LoadQuad(row + x, count), tint), tinted + x, count);
  });
}

// Row(y) must point at the pixel for the area's left edge, with the area's width readable from
// there.
void LayRows(const PixelView& target, const PixelArea& area, const Stroke& stroke, auto&& rows) {
  const int width = area.right - area.left;
  const std::uint32_t tint = ColorOf(stroke);
  // Room for one row, reused for each; a white tint would change nothing, so it needs none.
  std::vector<std::uint32_t> tinted(tint == kUntinted ? 0 : width);
  for (int y = area.top; y < area.bottom; ++y) {
    const std::uint32_t* row = rows.Row(y);
    if (tint != kUntinted) {
      TintRow(row, tint, tinted.data(), width);
      row = tinted.data();
    }
    std::uint32_t* pixels = target.Row(y) + area.left;
    // Copying replaces the target's alpha as well; a mode other than these two is blended.
    if (stroke.blend == SDL_BLENDMODE_NONE) {
      std::copy_n(row, width, pixels);
    } else if (stroke.blend == SDL_BLENDMODE_ADD) {
      AddRow(row, pixels, width);
    } else {
      BlendRow(row, pixels, width);
    }
  }
}

void LayColor(const PixelView& target, PixelArea area, std::uint32_t color) {
  const Quad quad = Quad{} + color;
  for (int y = area.top; y < area.bottom; ++y) {
    std::uint32_t* pixels = target.Row(y) + area.left;
    ForEachQuad(area.right - area.left, [=](int x, int count) {
      StoreQuad(Blended(LoadQuad(pixels + x, count), quad), pixels + x, count);
    });
  }
}

// The rows of a picture that is neither scaled nor turned.
struct ShiftedRows {
  // Both numbers take the clipped part into account: for a picture at x = 50 and an area from 60
  // on, each row starts at column 10. The area must lie within the stroke.
  const std::uint32_t* Row(int y) const { return picture.Row(y - top) + firstColumn; }
  PixelView picture;
  int top = 0;
  int firstColumn = 0;
};

}  // namespace

// The position is not looked at: PlacePiece puts unscaled upright pieces on whole pixels, so the
// casts to int in RasterStroke lose nothing.
bool IsPixelForPixel(const Stroke& stroke) {
  return stroke.angle == 0 && stroke.flip == SDL_FLIP_NONE &&
         stroke.area.width == static_cast<float>(stroke.source[2]) &&
         stroke.area.height == static_cast<float>(stroke.source[3]);
}

void RasterStroke(const PixelView& target, const PixelArea& area, const Stroke& stroke,
                  const PixelView& texture) {
  if (area.IsEmpty()) return;
  if (texture.IsEmpty()) return LayColor(target, area, ColorOf(stroke));
  const auto lay = [&](auto&& rows) { LayRows(target, area, stroke, rows); };
  const PixelView picture = PartOf(texture, stroke);
  if (picture.IsEmpty()) return;  // the list of sprites does not fit its atlas
  // The angle is asked first, since scaled rows are for upright pictures; flipped ones go there
  // too, even at their own size.
  if (stroke.angle != 0) return lay(TurnedRows(picture, stroke, area));
  if (!IsPixelForPixel(stroke)) return lay(ScaledRows(picture, stroke, area));
  lay(ShiftedRows{picture, static_cast<int>(stroke.area.y),
                  area.left - static_cast<int>(stroke.area.x)});
}
