/*
 * Finds what lies under a point by walking the stage's shown objects from the last, which is
 * frontmost, to the first. Front and All look at visibility, clip, box and Touchables, so a
 * switched-off or blocked object can still be hit; whether it may react is the separate question
 * of IsReachable. WayToThing uses the same test to probe how far a list must move.
 */
#include "platform/engine/input/touch_hits.h"

#include <algorithm>
#include <array>
#include <ranges>

#include "platform/engine/input/blockers.h"
#include "platform/engine/input/scroll_area.h"
#include "platform/engine/input/touch.h"
#include "platform/engine/layout/layout.h"
#include "platform/engine/scene/component.h"
#include "platform/engine/scene/stage.h"

namespace {

constexpr float kLargestPadding = 200;
constexpr float kHeldPadding = 30;

// Zero inside the box, else the larger of the two overhangs in screen pixels, so padding widens
// the box as a rectangle. With a width of 100 at scale 2, a local x of 110 is 10 outside and gives
// 20.
float DistanceFromTouched(const Shown& shown, Vec2 at) {
  const Vec2 local = shown.pose.Inverse(at);
  const Vec2 outside = {std::max({-local.x, local.x - shown.size.x, 0.0f}),
                        std::max({-local.y, local.y - shown.size.y, 0.0f})};
  return std::max(std::abs(outside.x * shown.pose.scale.x),
                  std::abs(outside.y * shown.pose.scale.y));
}

// What covers the screen from top to bottom is also touched in what a taller window shows beyond.
Vec2 WithinReach(const Shown& shown, Vec2 at) {
  if (at.y >= 0 && at.y < kScreenSize.y) return at;
  const bool covers = shown.pose.angle == 0 && shown.pose.at.y <= 0 &&
                      shown.pose.Apply(shown.size).y >= kScreenSize.y;
  return covers ? Vec2{at.x, std::clamp(at.y, 0.0f, kScreenSize.y)} : at;
}

bool IsTouchedAt(const Shown& shown, Vec2 at, const Object* held) {
  if (shown.opacity <= 0 || !shown.clip.Contains(at)) return false;
  // A pose scaled to zero cannot be inverted, so this must come before the distance is taken.
  if (shown.pose.scale.x == 0 || shown.pose.scale.y == 0) return false;
  const float distance = DistanceFromTouched(shown, WithinReach(shown, at));
  // It also caps padding and slack together at kLargestPadding.
  if (distance > kLargestPadding) return false;  // spares asking most objects for their components
  const float slack = shown.object == held ? kHeldPadding : 0;
  return std::ranges::any_of(shown.object->Components(), [&](const auto& component) {
    const auto* touchable = dynamic_cast<const Touchable*>(component.get());
    return touchable && distance <= touchable->TouchPadding() + slack &&
           touchable->IsTouchableAt(at);
  });
}

Object* FrontOf(const std::vector<Shown>& all, Vec2 at, const Object* held) {
  for (const Shown& shown : all | std::views::reverse) {
    if (IsTouchedAt(shown, at, held)) return shown.object;
  }
  return nullptr;
}

}  // namespace

Object* TouchHits::Front(Vec2 at, const Object* held) const {
  return FrontOf(stage_.CollectShown(), at, held);
}

std::vector<Object*> TouchHits::All(Vec2 at) const {
  std::vector<Object*> all;
  for (const Shown& shown : stage_.CollectShown() | std::views::reverse) {
    if (IsTouchedAt(shown, at, nullptr)) all.push_back(shown.object);
  }
  return all;
}

Vec2 TouchHits::WayToThing(const Object& price) const {
  const auto* list = price.InParents<ScrollArea>();
  const auto* card = price.InParents<LayoutElement>();
  const bool isOnCard =
      list && card && &card->GetObject() != &price && card->GetObject().IsBelow(list->GetObject());
  if (!isOnCard) return {};

  // It stands opposite its price.
  const Rect place = card->GetObject().WorldRect();
  // Mirrored through the card's centre at half the distance: centre 500 and price 700 put the
  // thing at 400.
  const Vec2 thing = place.Center() + (place.Center() - price.WorldCenter()) / 2;
  const std::vector<Shown>& all = stage_.CollectShown();
  // Nothing is moved here: it asks what is in front now where the thing would stand after `way`.
  // On a card of 300 x 400, a share of 0.1 probes 15 and 20 pixels from its middle.
  const auto cornersSeen = [&](Vec2 way, float share) {
    constexpr std::array<Vec2, 4> kCorners = {{{-1, -1}, {1, -1}, {-1, 1}, {1, 1}}};
    return std::ranges::count_if(kCorners, [&](Vec2 corner) {
      const Vec2 at = thing + way + place.Size() * share / 2 * corner;
      const Object* front = FrontOf(all, at, nullptr);
      return front && front->IsBelow(list->GetObject());
    });
  };
  constexpr float kMiddle = 0.1f, kWithAir = 0.6f;  // of the card
  if (cornersSeen({}, kMiddle) == 4) return {};
  constexpr float kStep = 20;
  const Vec2 axis = {list->scrollsX ? 1.0f : 0, list->scrollsY ? 1.0f : 0};
  // Shortest way first, in both directions. The larger share keeps the thing from stopping right
  // at an edge. If no way fits, the result is zero, the same as for a thing already seen.
  for (float length = kStep; length < kScreenSize.y; length += kStep) {
    for (const Vec2 way : {axis * length, -axis * length}) {
      if (cornersSeen(way, kWithAir) == 4) return way;
    }
  }
  return {};
}

bool TouchHits::IsReachable(const Object& object) const {
  for (const Object* above = &object; above; above = above->Parent()) {
    if (!above->IsActive() || !above->isInteractable || above->IsDestroyed()) return false;
  }
  return blockers_.LetThrough(object);
}
