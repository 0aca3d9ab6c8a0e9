/*
 * Darkens an area around holes without a mask: it cuts the area into a grid along the edges of the
 * holes, puts plain strips over the cells outside them, then rounds each hole by putting quarters
 * of a ring texture into its corners. Draw hands each piece to the caller's `put` and paints
 * nothing itself. The rings are kept by radius, so later calls with the same radius reuse them.
 */
#include "platform/engine/drawing/painter_shade.h"

#include <algorithm>
#include <cmath>

#include "platform/engine/drawing/painter_pieces.h"
#include "platform/engine/drawing/painter_stroke.h"
#include "platform/engine/drawing/painter_texture.h"

namespace {

// Works for either axis through the member pointers. A hole from 100 to 200 in a length of 1080
// gives 0, 100, 200, 1080. Edges outside the area are clamped to its ends and fall away as
// duplicates; without holes one cell covers it all.
std::vector<float> Cuts(float length, const std::vector<Rect>& holes, float Rect::*start,
                        float Rect::*extent) {
  std::vector<float> cuts{0, length};
  for (const Rect& hole : holes) {
    cuts.push_back(std::clamp(hole.*start, 0.f, length));
    cuts.push_back(std::clamp(hole.*start + hole.*extent, 0.f, length));
  }
  std::sort(cuts.begin(), cuts.end());
  cuts.erase(std::unique(cuts.begin(), cuts.end()), cuts.end());
  return cuts;
}

// Draw asks with the top left corner of a cell, so a hole has to contain its left and top edges
// but not its right and bottom ones.
bool IsInHole(Vec2 point, const std::vector<Rect>& holes) {
  return std::any_of(holes.begin(), holes.end(),
                     [point](const Rect& h) { return h.Contains(point); });
}

}  // namespace

ShadeWithHoles::ShadeWithHoles() = default;
ShadeWithHoles::~ShadeWithHoles() = default;

void ShadeWithHoles::Draw(const std::shared_ptr<RendererLife>& life, Vec2 size, Color color,
                          const std::vector<Rect>& holes, float radius, const Put& put) {
  Stroke dark;
  SetColor(dark, color);
  const std::vector<float> columns = Cuts(size.x, holes, &Rect::x, &Rect::width);
  const std::vector<float> rows = Cuts(size.y, holes, &Rect::y, &Rect::height);
  for (std::size_t row = 0; row + 1 < rows.size(); ++row) {
    // Neighbouring cells outside the holes become one strip. Strips must not overlap, or a half
    // transparent colour would be darker there.
    for (std::size_t from = 0; from + 1 < columns.size();) {
      std::size_t to = from;
      while (to + 1 < columns.size() && !IsInHole({columns[to], rows[row]}, holes)) ++to;
      if (to > from) {
        dark.area = {columns[from], rows[row], columns[to] - columns[from],
                     rows[row + 1] - rows[row]};
        put(dark, nullptr);
      }
      // The cell at `to` is in a hole or past the end, so it is skipped.
      from = to + 1;
    }
  }

  for (const Rect& hole : holes) {
    // A corner takes at most half the hole: 100 x 30 with a radius of 20 gives 15.
    const int side =
        static_cast<int>(std::lround(std::min({radius, hole.width / 2, hole.height / 2})));
    if (side < 1) continue;
    const std::shared_ptr<Texture> ring = Ring(life, side);
    Stroke corner = dark;
    corner.texture = ring->Get(life);
    // Without a texture the hole just keeps square corners.
    if (!corner.texture) continue;
    const auto length = static_cast<float>(side);
    for (const int quarter : {0, 1, 2, 3}) {
      const bool isRight = quarter % 2 == 1;
      const bool isLow = quarter / 2 == 1;
      const Rect place{isRight ? hole.Right() - length : hole.x,
                       isLow ? hole.Bottom() - length : hole.y, length, length};
      // Where two holes meet there is no corner.
      const bool isShared = std::any_of(holes.begin(), holes.end(), [&](const Rect& other) {
        return &other != &hole && other.Overlaps(place);
      });
      if (isShared) continue;
      corner.source = {isRight ? side : 0, isLow ? side : 0, side, side};
      corner.area = place;
      put(corner, ring);
    }
  }
}

// A square with a round hole; its quarters are the corners.
std::shared_ptr<Texture> ShadeWithHoles::Ring(const std::shared_ptr<RendererLife>& life,
                                              int radius) {
  // A reference into the map, so the assignment at the end also stores the new ring.
  std::shared_ptr<Texture>& ring = rings_[radius];
  if (ring) return ring;
  Pixels pixels{2 * radius, 2 * radius, {}};
  const auto middle = static_cast<float>(radius);
  for (int y = 0; y < pixels.height; ++y) {
    for (int x = 0; x < pixels.width; ++x) {
      const float distance =
          std::hypot(static_cast<float>(x) + 0.5f - middle, static_cast<float>(y) + 0.5f - middle);
      // Opacity rises from 0 to 1 over one pixel around the circle, which smooths the edge; at
      // exactly the radius it is 0.5.
      const float outside = std::clamp(distance - middle + 0.5f, 0.f, 1.f);
      // White, so that the stroke's colour alone decides the shade.
      pixels.data.push_back(static_cast<std::uint32_t>(ToByte(outside)) << 24 | 0xFFFFFF);
    }
  }
  ring = std::make_shared<Texture>(life, pixels);
  return ring;
}
