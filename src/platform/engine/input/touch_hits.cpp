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
  if (shown.pose.scale.x == 0 || shown.pose.scale.y == 0) return false;
  const float distance = DistanceFromTouched(shown, WithinReach(shown, at));
  if (distance > kLargestPadding) return false;  // spares asking most objects for their components
  const float slack = shown.object == held ? kHeldPadding : 0;
  return std::ranges::any_of(shown.object->Components(), [&](const auto& component) {
    const auto* touchable = dynamic_cast<const Touchable*>(component.get());
    return touchable && distance <= touchable->TouchPadding() + slack &&
           touchable->IsTouchableAt(at);
  });
}

}  // namespace

Object* TouchHits::Front(Vec2 at, const Object* held) const {
  return Front(stage_.CollectShown(), at, held);
}

Object* TouchHits::Front(const std::vector<Shown>& all, Vec2 at, const Object* held) {
  for (const Shown& shown : all | std::views::reverse) {
    if (IsTouchedAt(shown, at, held)) return shown.object;
  }
  return nullptr;
}

std::vector<Object*> TouchHits::All(Vec2 at) const {
  std::vector<Object*> all;
  for (const Shown& shown : stage_.CollectShown() | std::views::reverse) {
    if (IsTouchedAt(shown, at, nullptr)) all.push_back(shown.object);
  }
  return all;
}

bool TouchHits::IsThingSeen(const std::vector<Shown>& all, const Object& price) {
  const auto* list = price.InParents<ScrollArea>();
  const auto* card = price.InParents<LayoutElement>();
  if (!list || !card || !card->GetObject().IsBelow(list->GetObject())) return true;
  if (&card->GetObject() == &price) return true;  // the card is touched as a whole
  const Vec2 center = card->GetObject().WorldCenter();
  const Vec2 thing = center + (center - price.WorldCenter()) / 2;
  const Vec2 step = price.WorldRect().Size() / 4;
  constexpr std::array<Vec2, 4> kCorners = {{{-1, -1}, {1, -1}, {-1, 1}, {1, 1}}};
  const auto isInList = [&](Vec2 corner) {
    const Object* front = Front(all, thing + corner * step);
    return front && front->IsBelow(list->GetObject());
  };
  return std::ranges::count_if(kCorners, isInList) >= 2;
}

bool TouchHits::IsReachable(const Object& object) const {
  for (const Object* above = &object; above; above = above->Parent()) {
    if (!above->IsActive() || !above->isInteractable || above->IsDestroyed()) return false;
  }
  return blockers_.LetThrough(object);
}
