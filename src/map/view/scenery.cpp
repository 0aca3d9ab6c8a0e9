#include "map/view/scenery.h"

#include <cmath>

#include "platform/engine/drawing/painter.h"
#include "platform/engine/scene/camera.h"
#include "platform/engine/scene/stage.h"
#include "platform/engine/scene/templates.h"

namespace {

// The pictures have a margin below their feet.
constexpr Vec2 kFoot = {0.5f, 0.938f};
constexpr float kShadowHeight = 0.25f;  // of its width

}  // namespace

void Prop::Read(const Attributes& attributes) {
  Image::Read(attributes);
  if (!attributes.Has("pivot")) GetObject().pivot = kFoot;
  shadowWidth_ = attributes.Number("shadow", shadowWidth_);
}

void Prop::Draw(Painter& painter, const Shown& shown) {
  if (!shadow_) shadow_ = painter.Sprite("shadow");
  if (shadow_ && shadowWidth_ > 0) {
    const Vec2 size = Vec2{1, kShadowHeight} * (shadowWidth_ * shown.size.x);
    Pose pose = shown.pose;
    pose.at = shown.pose.Apply(shown.size * kFoot - size / 2);
    painter.Draw(*shadow_, pose, size, {.opacity = shown.opacity});
  }
  Image::Draw(painter, shown);
}

void SleepsUnseen::OnCreated() {
  WorldSight& sight = Service<WorldSight>();
  Listen(sight.OnChange.Subscribe([this](const GroundView& view) { Look(view); }));
  Look(sight.View());
}

void SleepsUnseen::Look(const GroundView& view) {
  const Vec2 distance = view.ToScreen(GroundPlace(GetObject())) - kScreenSize / 2;
  const Vec2 reach = (kScreenSize + GetObject().Size() * view.zoom) / 2;
  GetObject().SetActive(std::abs(distance.x) < reach.x && std::abs(distance.y) < reach.y);
}
