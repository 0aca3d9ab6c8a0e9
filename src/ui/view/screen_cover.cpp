/*
 * Probes five fixed points and reports a cover only if the front object at every one of them
 * counts as covering.
 */
#include "ui/view/screen_cover.h"

#include <algorithm>
#include <vector>

#include "platform/engine/input/input.h"
#include "platform/engine/scene/stage.h"
#include "ui/view/canvas_sorting.h"

// A window leaves some of them to what lies behind it.
static constexpr Vec2 kPlaces[] = {{540, 960}, {40, 500}, {1040, 500}, {40, 1500}, {1040, 1500}};

static bool IsStory(const Object& object) {
  using enum CanvasId;
  const auto* canvas = object.InParents<CanvasSortingOrder>();
  if (!canvas) return false;
  const CanvasId id = canvas->CanvasId();
  return id == Animatic || id == CutsceneCompanion || id == Transition;
}

static bool IsInFront(const Object& touched, const Object& screen) {
  // What belongs to the screen itself doesn't cover it.
  if (touched.IsBelow(screen)) return false;
  const auto& shown = screen.GetStage().CollectShown();
  const auto first = std::ranges::find_if(
      shown, [&](const Shown& each) { return each.object == &touched || each.object == &screen; });
  // The one found first lies further back: if the screen comes before the touched object, that
  // object is in front. If neither is shown, nothing is covered.
  return first != shown.end() && first->object == &screen;
}

bool IsCovered(const Object* screen, const Input& input) {
  return std::ranges::all_of(kPlaces, [&](Vec2 place) {
    const std::vector<Object*> touched = input.ObjectsAt(place);
    // One point that nothing takes is enough to call it uncovered.
    if (touched.empty()) return false;
    return screen ? IsInFront(*touched.front(), *screen) : !IsStory(*touched.front());
  });
}
