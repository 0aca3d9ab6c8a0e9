/*
 * Works out where a scroll area's content must stand to show an object, and moves it there frame
 * by frame. The start is read once, when the routine runs, and every later place is reckoned from
 * it.
 */
#include "toolkit/view/scrolling.h"

#include "platform/engine/input/scroll_area.h"
#include "platform/engine/scene/stage.h"
#include "toolkit/view/rects.h"

Vec2 GetPositionToScroll(const ScrollArea& scroll, const Object& target) {
  const Pose view = scroll.GetObject().World();
  // Both pivots are taken into the view's own space first, so its place in the world drops out:
  // content at y 0 and target at y 300 give -300.
  const Vec2 way =
      view.Inverse(GetWorldPivot(scroll.Content())) - view.Inverse(GetWorldPivot(target));
  const Vec2 present = scroll.Position();
  return {scroll.scrollsX ? way.x : present.x, scroll.scrollsY ? way.y : present.y};
}

Routine SmoothScrollRoutine(Ref<ScrollArea> scroll, Vec2 targetPosition, float scrollTime) {
  const Vec2 start = scroll->Position();
  const FrameClock& clock = scroll->GetStage().Clock();
  for (float elapsed = 0; elapsed < scrollTime;) {
    elapsed += static_cast<float>(clock.DeltaTime());
    scroll->SetPosition(elapsed < scrollTime ? Lerp(start, targetPosition, elapsed / scrollTime)
                                             : targetPosition);
    co_await NextFrame();
    // The area can be destroyed during the wait, and the clock was reached through it.
    if (!scroll) co_return;
  }
}
