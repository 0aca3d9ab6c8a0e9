/*
 * Puts event badges on a bubble. Enable first hides the badges that earlier bubbles left in the
 * two containers, then goes through the badge data for this item, finds or makes each badge by its
 * id, and sets its state and icon.
 */
#include "board_screen/kinds/bubble_item_controller.h"

#include <fmt/format.h>

#include "base/log.h"
#include "items/extra_points.h"
#include "platform/engine/drawing/image.h"
#include "platform/engine/scene/templates.h"

static OptionalPart<Object> BadgeContainer(const View& bubble, AdditionalBadgeType type) {
  return {bubble, NameOf(type)};
}

// A cell keeps the badges that it has made, for its next bubble.
static Object& BadgeView(Object& container, int id, const CardAdditionalBadge& badge) {
  // The name is the key for reuse: id 3 gives "badge-3", and a child of that name is taken as it
  // is, whatever its template. One id must therefore keep to one badge.view.
  const std::string name = fmt::format("badge-{}", id);
  if (Object* made = container.Find(name)) return *made;
  Object& view = container.GetScope().Get<Templates>().Create(badge.view, container);
  view.name = name;
  return view;
}

void BubbleItemController::Enable() {
  const CellEffectView& bubble = view_.Effect(CellEffect::Bubble);
  // Without this, a badge that the new item has no data for would stay on show.
  for (const auto type : {AdditionalBadgeType::MergeEvent, AdditionalBadgeType::BoardEvent}) {
    const auto container = BadgeContainer(bubble, type);
    if (!container) continue;
    for (const auto& badge : container->Children()) badge->SetActive(false);
  }
  for (const auto& [id, setup] : services_.extraPoints.GetExtraPointBadgesDataBubbleItem(*item_)) {
    if (!setup.badge) continue;
    const auto container = BadgeContainer(bubble, setup.badge->type);
    if (!container) {
      LogError("No badge container found for {}", NameOf(setup.badge->type));
      continue;
    }
    Object& badge = BadgeView(*container, id, *setup.badge);
    badge.SetActive(setup.activeState);
    if (Image* icon = badge.InChildren<Image>()) icon->SetSprite(setup.badge->icon);
  }
}
