/*
 * Moves the shelves back to the start at once, or smoothly to a section after three frames. A
 * reset first stops a smooth scroll, which would otherwise carry them off again.
 */
#include "shop/view/shop_view.h"

#include <algorithm>

#include "toolkit/view/scrolling.h"

void ShopView::ResetScroll() {
  scrolling_.Stop();
  scroll_->SetPosition({});
}

void ShopView::ScrollTo(const Object& target) { scrolling_.Start(SmoothScroll(this, target)); }

Routine ShopView::SmoothScroll(Ref<ShopView> self, Ref<const Object> target) {
  constexpr int kFramesOfLayout = 3;
  for (int frame = 0; frame < kFramesOfLayout; ++frame) co_await NextFrame();
  if (!target) co_return;
  co_await SmoothScrollRoutine(self->scroll_, self->PositionOf(*target));
}

// The lowest section cannot stand at the top.
Vec2 ShopView::PositionOf(const Object& target) const {
  // Shelves of 1000 in an area of 600 keep y between -400 and 0; shorter ones stay at 0.
  const float room = std::max(0.0f, shelves_->Size().y - scroll_->GetObject().Size().y);
  const Vec2 wanted = GetPositionToScroll(*scroll_, target);
  return {wanted.x, std::clamp(wanted.y, -room, 0.0f)};
}
