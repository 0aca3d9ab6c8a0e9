/*
 * Works out, row by row, the pixels of a picture that is scaled or turned onto a target, four at a
 * time. Each target pixel is traced back to a place in the picture, the place is split into a
 * first pixel and a weight in 256ths, and neighbours are mixed by these weights. Upright pictures
 * are stretched along one axis after the other and keep two stretched rows between calls, while
 * turned ones need both axes looked up for each group of four.
 */
#include "platform/engine/drawing/painter_sampling.h"

#include <SDL.h>

#include <algorithm>

#include "platform/engine/scene/pose.h"

namespace {

// Four pixels of a picture, and the one to the right of each.
struct Neighbours {
  Quad left;
  Quad right;

  QuadChannels Mixed(Quad weights) const {
    return MixChannels(QuadChannels::Of(left), QuadChannels::Of(right), weights);
  }
};

// Expects a pixel to the right of each place in `at`, which BetweenPixels sees to by stepping back
// from the last one. A picture one pixel wide has none, so each pixel stands in for its own
// neighbour.
[[gnu::always_inline]] inline Neighbours Gather(const std::uint32_t* pixels, Quad at, int width) {
  if (width == 1) {
    const Quad alone{pixels[at[0]], pixels[at[1]], pixels[at[2]], pixels[at[3]]};
    return {alone, alone};
  }
  const auto twoPairs = [pixels](std::uint32_t a, std::uint32_t b) {
    return __builtin_shufflevector(LoadQuad(pixels + a, 2), LoadQuad(pixels + b, 2), 0, 1, 4, 5);
  };
  const Quad front = twoPairs(at[0], at[1]);
  const Quad back = twoPairs(at[2], at[3]);
  return {__builtin_shufflevector(front, back, 0, 2, 4, 6),
          __builtin_shufflevector(front, back, 1, 3, 5, 7)};
}

std::size_t WidthInWholeQuads(const PixelArea& area) {
  return static_cast<std::size_t>(area.right - area.left + kQuadPixels - 1) / kQuadPixels *
         kQuadPixels;
}

}  // namespace

// Runs the stroke backwards: the middle of a target pixel is taken from the pivot, turned back and
// scaled into pixels of the source. A source 100 wide and drawn 50 wide gives a scale of 2, so the
// first middle at 0.5 falls on place 1; mirrored, the scale is -2 and the place 100 - 1 = 99.
PictureMapping::PictureMapping(const Stroke& stroke)
    : origin_{static_cast<int>(stroke.area.x), static_cast<int>(stroke.area.y)} {
  const Vec2 origin{static_cast<float>(origin_.x), static_cast<float>(origin_.y)};
  const Vec2 size{static_cast<float>(stroke.source[2]), static_cast<float>(stroke.source[3])};
  const Vec2 flipped{stroke.flip & SDL_FLIP_HORIZONTAL ? 1.f : 0.f,
                     stroke.flip & SDL_FLIP_VERTICAL ? 1.f : 0.f};
  const Vec2 scale = (Vec2{1, 1} - flipped * 2) * size / stroke.area.Size();
  const Pose turnBack{.angle = -static_cast<float>(stroke.angle)};
  const Vec2 fromPivot = origin - stroke.area.Corner() + Vec2{0.5f, 0.5f} - stroke.pivot;
  atOrigin_ = flipped * size + (turnBack.Apply(fromPivot) + stroke.pivot) * scale;
  perColumn_ = turnBack.Apply({1, 0}) * scale;
  perRow_ = turnBack.Apply({0, 1}) * scale;
}

// A place of 1, the border between two pixels, becomes 256 - 127.5 = 128.5, so `first` is 0 and
// the weight 128, an even mix. With 10 pixels the end is 2304, which gives first 8 and weight 256
// instead of first 9.
BetweenPixels::BetweenPixels(QuadOfFloats places, int pixels) {
  using Integers = std::int32_t __attribute__((vector_size(16)));
  // In 256ths, from the middle of the first pixel to that of the last.
  const int end = (pixels - 1) * 256;
  places = places * 256 - 127.5f;
  places = places > 0 ? places : 0;
  places = places < static_cast<float>(end) ? places : static_cast<float>(end);
  const Integers fine = __builtin_convertvector(places, Integers);
  // The last pixel counts as the far end of the one before, so that there is one after it.
  first = Quad((fine >> 8) + (fine == end && pixels > 1 ? -1 : 0));
  weights = Quad(fine) - (first << 8);
}

ScaledRows::ScaledRows(const PixelView& picture, const Stroke& stroke, const PixelArea& area)
    : picture_(picture), mapping_(stroke), row_(WidthInWholeQuads(area)) {
  columns_.reserve(row_.size() / kQuadPixels);
  // One row's places serve for all rows, as they do not shift sideways from row to row while the
  // picture is upright.
  for (int x = area.left; x < area.right; x += kQuadPixels) {
    columns_.emplace_back(mapping_.Across(mapping_.RowStart(area.top), x), picture.width);
  }
}

const std::uint32_t* ScaledRows::Row(int y) {
  const BetweenPixels rows(QuadOfFloats{} + mapping_.RowStart(y).y, picture_.height);
  const auto first = static_cast<int>(rows.first[0]);
  // The two rows differ by one, so they lie in different slots and the second call to Stretch
  // leaves `lower` valid. In a picture one row high both are row 0.
  const QuadChannels* lower = Stretch(std::min(first + 1, picture_.height - 1)).data();
  std::uint32_t* pixels = row_.data();
  for (const QuadChannels& upper : Stretch(first)) {
    StoreQuad(MixChannels(upper, *lower++, rows.weights).Pixels(), pixels);
    pixels += kQuadPixels;
  }
  return row_.data();
}

const std::vector<QuadChannels>& ScaledRows::Stretch(int row) {
  // Going on from rows 4 and 5 to 5 and 6 replaces only 4, for 5 has the other slot.
  Stretched& stretched = stretched_[row % 2];
  if (stretched.row == row) return stretched.quads;
  stretched.row = row;
  stretched.quads.resize(columns_.size());
  std::ranges::transform(columns_, stretched.quads.begin(),
                         [pixels = picture_.Row(row), width = picture_.width](const auto& column) {
                           return Gather(pixels, column.first, width).Mixed(column.weights);
                         });
  return stretched.quads;
}

TurnedRows::TurnedRows(const PixelView& picture, const Stroke& stroke, const PixelArea& area)
    : picture_(picture),
      mapping_(stroke),
      left_(area.left),
      row_(WidthInWholeQuads(area)),
      places_(row_.size() / kQuadPixels) {}

const std::uint32_t* TurnedRows::Row(int y) {
  // Cleared first, because quads that miss the picture are skipped below.
  std::ranges::fill(row_, 0);
  const PixelView picture = picture_;
  const std::uint32_t* secondRow = picture.Row(picture.height > 1 ? 1 : 0);
  for (const Place& place : FindPlaces(y)) {
    const Neighbours upper = Gather(picture.data, place.index, picture.width);
    const Neighbours lower = Gather(secondRow, place.index, picture.width);
    if (IsAllClear(upper.left | upper.right | lower.left | lower.right)) continue;
    const auto mixed =
        MixChannels(upper.Mixed(place.across), lower.Mixed(place.across), place.down);
    // Places beyond the edge were moved onto the nearest pixel, so the mask has to clear them, or
    // the border would be smeared outwards.
    StoreQuad(mixed.Pixels() & place.inside, &row_[place.column]);
  }
  return row_.data();
}

std::span<const TurnedRows::Place> TurnedRows::FindPlaces(int y) {
  const PixelView picture = picture_;
  const PictureMapping mapping = mapping_;
  const Vec2 start = mapping.RowStart(y);
  Place* found = places_.data();
  for (int column = 0, end = static_cast<int>(row_.size()); column < end; column += kQuadPixels) {
    const QuadOfFloats across = mapping.Across(start, left_ + column);
    const QuadOfFloats down = mapping.Down(start, left_ + column);
    const auto inside = Quad((across >= 0) & (across < static_cast<float>(picture.width)) &
                             (down >= 0) & (down < static_cast<float>(picture.height)));
    if (IsAllZero(inside)) continue;
    const BetweenPixels columns(across, picture.width);
    const BetweenPixels rows(down, picture.height);
    const Quad index = rows.first * picture.stride + columns.first;
    *found++ = {column, inside, index, columns.weights, rows.weights};
  }
  return {places_.data(), found};
}
