/*
 * Finds the parts of the target that must be painted again when one list of strokes follows
 * another. Begin sets the bounds and forgets the old areas, so it comes before Compare. Compare
 * walks both lists in order and hands the reach of each unmatched stroke to Add, which cuts it to
 * the bounds and merges it with the areas it has. Once these amount to the whole target they
 * become a single area, and Compare stops early.
 */
#include "platform/engine/drawing/painter_changes.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace {

// So many strokes may vanish between two that stay; beyond it more is painted than has changed.
constexpr std::ptrdiff_t kLongestGap = 200;
// Each area is a walk over all strokes.
constexpr std::size_t kMostAreas = 128;

PixelArea Around(const PixelArea& a, const PixelArea& b) {
  return {std::min(a.left, b.left), std::min(a.top, b.top), std::max(a.right, b.right),
          std::max(a.bottom, b.bottom)};
}

// Turns the middle of the stroke about its pivot, which counts from the corner of the area, then
// measures how far the turned half sides reach. An area of 100 by 20 at {0, 0}, turned by 90
// degrees about its corner, gets the middle {-10, 50} and a reach of {11, 51} with the extra
// pixel.
Rect TurnedBounds(const Stroke& stroke) {
  constexpr float kRounding = 1;
  const double radians = stroke.angle * std::numbers::pi / 180;
  const auto sine = static_cast<float>(std::sin(radians));
  const auto cosine = static_cast<float>(std::cos(radians));
  const Vec2 half = stroke.area.Size() / 2;
  const Vec2 arm = half - stroke.pivot;
  const Vec2 middle = stroke.area.Corner() + stroke.pivot +
                      Vec2{arm.x * cosine - arm.y * sine, arm.x * sine + arm.y * cosine};
  const Vec2 reach{std::abs(half.x * cosine) + std::abs(half.y * sine) + kRounding,
                   std::abs(half.x * sine) + std::abs(half.y * cosine) + kRounding};
  return {middle.x - reach.x, middle.y - reach.y, 2 * reach.x, 2 * reach.y};
}

}  // namespace

Rect PixelArea::AsRect() const {
  return {static_cast<float>(left), static_cast<float>(top), static_cast<float>(right - left),
          static_cast<float>(bottom - top)};
}

PixelArea ReachOf(const Stroke& stroke) {
  const Rect bounds = stroke.angle == 0 ? stroke.area : TurnedBounds(stroke);
  // Clamped first, because casting a float that does not fit an int is undefined; the limits also
  // keep right minus left within an int.
  const auto whole = [](float pixel) { return static_cast<int>(std::clamp(pixel, -1e6f, 1e6f)); };
  // Outwards on all sides, so a pixel that is touched in part counts: 10.2 to 20.1 becomes 10 to
  // 21.
  const PixelArea reach{whole(std::floor(bounds.x)), whole(std::floor(bounds.y)),
                        whole(std::ceil(bounds.Right())), whole(std::ceil(bounds.Bottom()))};
  // A clip without width means that the stroke is not clipped.
  const auto [x, y, width, height] = stroke.clip;
  return width > 0 ? Overlap(reach, {x, y, x + width, y + height}) : reach;
}

void ChangedAreas::Begin(Vec2Int size) {
  everything_ = {0, 0, size.x, size.y};
  areas_.clear();
}

void ChangedAreas::Compare(const std::vector<Stroke>& last, const std::vector<Stroke>& now) {
  auto old = last.begin();
  for (const Stroke& stroke : now) {
    if (IsEverything()) return;
    const auto end = old + std::min(kLongestGap, last.end() - old);
    // With A B C D before and A C E D now, C is found behind B, so B has vanished; E is not found
    // and is new; D matches again. Strokes that swap places count as changed, since order decides
    // what lies on top.
    const auto same = std::find(old, end, stroke);
    if (same == end) {
      Add(ReachOf(stroke));
      continue;
    }
    for (; old != same; ++old) Add(ReachOf(*old));
    ++old;
  }
  for (; old != last.end(); ++old) Add(ReachOf(*old));
}

void ChangedAreas::Add(PixelArea area) {
  area = Overlap(area, everything_);
  if (area.IsEmpty()) return;
  // Two areas become one where that is no more to paint.
  const auto isWorthJoining = [&area](const PixelArea& other) {
    return Around(area, other).Pixels() <= area.Pixels() + other.Pixels();
  };
  // The lambda sees the grown area, which may now be worth joining with one it passed over before,
  // so the search starts afresh each time. Two squares of 10 by 10 that touch side by side join at
  // 200 pixels; one pixel apart they would need 210 and stay two.
  for (auto other = areas_.begin();
       (other = std::ranges::find_if(areas_, isWorthJoining)) != areas_.end();) {
    area = Around(area, *other);
    areas_.erase(other);
  }
  areas_.push_back(area);

  // Shared pixels count twice here, as they would be painted twice; from the size of the target
  // on, one full area costs no more.
  long pixels = 0;
  for (const PixelArea& each : areas_) pixels += each.Pixels();
  if (areas_.size() > kMostAreas || pixels >= everything_.Pixels()) AddEverything();
}
