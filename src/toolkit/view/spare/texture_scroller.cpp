/*
 * Moves an offset on with the time and draws a sprite shifted by it, with copies that fill the gap
 * left behind.
 */
#include "toolkit/view/spare/texture_scroller.h"

#include <cmath>

#include "platform/engine/drawing/painter.h"
#include "platform/engine/scene/stage.h"
#include "platform/engine/scene/templates.h"

TextureScroller::TextureScroller(Object& object) : Component(object) { SetUpdating(true); }

void TextureScroller::Read(const Attributes& attributes) {
  sprite_ = attributes.Text("sprite");
  scrollSpeed = attributes.Pair("scrollSpeed");
}

void TextureScroller::Update() {
  offset_ += scrollSpeed * static_cast<float>(GetStage().Clock().DeltaTime());
  // Keeps only the fraction, for both directions: 1.05 becomes 0.05, and -0.02 becomes 0.98.
  offset_ = {offset_.x - std::floor(offset_.x), offset_.y - std::floor(offset_.y)};
}

void TextureScroller::Draw(Painter& painter, const Shown& shown) {
  if (!picture_ && !sprite_.empty()) picture_ = painter.Sprite(sprite_);
  if (!picture_) return;
  DrawStyle style;
  style.opacity = shown.opacity;
  // Up to four copies meet in the object; of each, the part inside is drawn.
  for (const float x : {-offset_.x, 1 - offset_.x}) {
    for (const float y : {-offset_.y, 1 - offset_.y}) {
      // With an offset of 0.25 the copies stand at -0.25 and 0.75: the first shows its part from
      // 0.25 to 1, the second from 0 to 0.25.
      style.part = Intersection({0, 0, 1, 1}, {-x, -y, 1, 1});
      // At offset 0 the second copy lies wholly outside.
      if (style.part.width <= 0 || style.part.height <= 0) continue;
      painter.Draw(*picture_, shown.pose * Pose{Vec2{x, y} * shown.size}, shown.size, style);
    }
  }
}
