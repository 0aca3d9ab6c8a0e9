#include "board_screen/kinds/bubble_item_controller.h"

#include <fmt/format.h>

#include "items/extra_points.h"
#include "platform/engine/drawing/image.h"
#include "platform/engine/scene/templates.h"

static Object& BadgeContainer(const View& bubble, AdditionalBadgeType type) {
  return bubble.FindPart(type == AdditionalBadgeType::MergeEvent ? "MergeEvent" : "BoardEvent");
}

// A cell keeps the badges that it has made, for its next bubble.
static Object& BadgeView(const View& bubble, int id, const CardAdditionalBadge& badge) {
  Object& container = BadgeContainer(bubble, badge.type);
  const std::string name = fmt::format("badge-{}", id);
  if (Object* made = container.Find(name)) return *made;
  Object& view = bubble.Service<Templates>().Create(badge.view, container);
  view.name = name;
  return view;
}

void BubbleItemController::Enable() {
  const CellEffectView& bubble = view_.Effect(CellEffect::Bubble);
  for (const auto type : {AdditionalBadgeType::MergeEvent, AdditionalBadgeType::BoardEvent}) {
    for (const auto& badge : BadgeContainer(bubble, type).Children()) badge->SetActive(false);
  }
  for (const auto& [id, setup] : services_.extraPoints.GetExtraPointBadgesDataBubbleItem(*item_)) {
    if (!setup.badge) continue;
    Object& badge = BadgeView(bubble, id, *setup.badge);
    badge.SetActive(setup.activeState);
    if (Image* icon = badge.InChildren<Image>()) icon->SetSprite(setup.badge->icon);
  }
}
