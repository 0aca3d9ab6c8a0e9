/*
 * Measures the touch areas of a window's buttons at full scale, lists the vertical steps that
 * bring an edge of an area just past the finger, and drops those that hit another button or leave
 * the screen. The step nearest to 0 wins.
 */
#include "ui/view/step_aside.h"

#include <algorithm>
#include <cmath>
#include <utility>
#include <vector>

#include "platform/engine/input/button.h"
#include "platform/engine/layout/layout.h"
#include "platform/engine/scene/stage.h"

namespace {

constexpr float kFingertip = 90;  // who taps on does not always hit the same pixel
constexpr float kEdge = 24;       // between the window and the edge of the screen

Rect Grow(const Rect& rect, float by) {
  return {rect.x - by, rect.y - by, rect.width + 2 * by, rect.height + 2 * by};
}

// Where the finger would press something.
std::vector<Rect> ButtonAreas(const Object& window) {
  std::vector<Rect> areas;
  for (const Button* button : window.Collect<Button>(false)) {
    areas.push_back(Grow(button->GetObject().WorldRect(), button->TouchPadding() + kFingertip));
  }
  return areas;
}

}  // namespace

float StepAsideOf(Object& window, Vec2 finger) {
  RebuildLayout(window);
  const Vec2 scale = std::exchange(window.scale, {1, 1});  // it may still be growing
  const Rect place = window.WorldRect();
  const std::vector<Rect> areas = ButtonAreas(window);
  window.scale = scale;

  // Moving the window down by a step is the same as moving the finger up by it, so the areas need
  // no new measuring.
  const auto isFree = [&](float step) {
    return std::ranges::none_of(areas, [&](const Rect& area) {
      return area.Contains(finger - Vec2{0, step});
    });
  };
  const Rect seen = window.GetStage().Seen();
  std::vector<float> steps;
  for (const Rect& area : areas) {
    // For an area from 100 to 200 and a finger at 180 the steps are -20, up, and 81, down. The
    // extra 1 takes the finger past the top edge.
    steps.push_back(finger.y - area.Bottom());
    steps.push_back(finger.y - area.Top() + 1);
  }
  std::erase_if(steps, [&](float step) {
    return !isFree(step) || place.Top() + step < seen.Top() + kEdge ||
           place.Bottom() + step > seen.Bottom() - kEdge;
  });
  // The answer is 0 both when the finger is free already and when no step is left.
  if (steps.empty() || isFree(0)) return 0;
  return *std::ranges::min_element(steps, {}, [](float step) { return std::abs(step); });
}
