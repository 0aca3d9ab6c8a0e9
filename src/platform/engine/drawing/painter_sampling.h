#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <vector>

#include "platform/engine/drawing/painter_changes.h"
#include "platform/engine/drawing/painter_pixels.h"
#include "platform/engine/drawing/painter_quads.h"

// A stroke's picture as it lies on the target, row by row from the left of `area` to its right.
// Each pixel is mixed from the four nearest of the picture. A row is good until the next is asked.

// Which place of the picture is seen in the middle of a pixel of the target.
class PictureMapping {
 public:
  explicit PictureMapping(const Stroke& stroke);

  Vec2 RowStart(int y) const { return atOrigin_ + perRow_ * static_cast<float>(y - origin_.y); }
  QuadOfFloats Across(Vec2 rowStart, int x) const { return rowStart.x + Steps(x) * perColumn_.x; }
  QuadOfFloats Down(Vec2 rowStart, int x) const { return rowStart.y + Steps(x) * perColumn_.y; }

 private:
  QuadOfFloats Steps(int x) const {
    return static_cast<float>(x - origin_.x) + QuadOfFloats{0, 1, 2, 3};
  }

  Vec2Int origin_;  // counted from here, an upright picture is the same wherever it stands
  Vec2 atOrigin_;
  Vec2 perColumn_;
  Vec2 perRow_;
};

// Where four places fall between the pixels of a picture, along one of its axes.
struct BetweenPixels {
  BetweenPixels(QuadOfFloats places, int pixels);

  Quad first;
  Quad weights;  // of the one after it
};

class ScaledRows {
 public:
  ScaledRows(const PixelView& picture, const Stroke& stroke, const PixelArea& area);
  const std::uint32_t* Row(int y);

 private:
  struct Stretched {
    int row = -1;
    std::vector<QuadChannels> quads;
  };

  const std::vector<QuadChannels>& Stretch(int row);  // a row of the picture, in its new width

  PixelView picture_;
  PictureMapping mapping_;
  std::vector<BetweenPixels> columns_;
  std::array<Stretched, 2> stretched_;  // an even and an odd row: the next may need them again
  std::vector<std::uint32_t> row_;
};

class TurnedRows {
 public:
  TurnedRows(const PixelView& picture, const Stroke& stroke, const PixelArea& area);
  const std::uint32_t* Row(int y);  // clear beside the picture

 private:
  // Finding all places of a row before any is read keeps the processor from waiting.
  struct Place {
    int column = 0;
    Quad inside = {};
    Quad index = {};
    Quad across = {};  // weights
    Quad down = {};
  };

  std::span<const Place> FindPlaces(int y);

  PixelView picture_;
  PictureMapping mapping_;
  int left_;
  std::vector<std::uint32_t> row_;
  std::vector<Place> places_;
};
