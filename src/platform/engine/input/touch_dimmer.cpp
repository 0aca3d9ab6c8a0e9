/*
 * Darkens the screen and answers touch queries from one list of holes, so a finger over a hole
 * reaches what lies behind, while elsewhere the dimmer itself is touched.
 */
#include "platform/engine/input/touch_dimmer.h"

#include <algorithm>

#include "platform/engine/drawing/painter.h"
#include "platform/engine/scene/stage.h"
#include "platform/engine/scene/templates.h"

void Dimmer::Read(const Attributes& attributes) {
  color_ = attributes.GetColor("color", color_);
  holeRadius_ = attributes.Number("radius", holeRadius_);
}

void Dimmer::Draw(Painter& painter, const Shown& shown) {
  Color color = color_;
  color.a *= shown.opacity;
  painter.Dim(color, holes_, holeRadius_);
}

bool Dimmer::IsTouchableAt(Vec2 at) const {
  return std::ranges::none_of(holes_, [at](const Rect& hole) { return hole.Contains(at); });
}
