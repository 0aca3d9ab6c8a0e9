/*
 * Draws props with their shadows and plain shades of colour, and decides when an object may sleep.
 * SleepsUnseen compares its object's rectangle on the screen with the part of the stage that is
 * seen, at creation and whenever the view or that part changes.
 */
#include "map/view/scenery.h"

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
  // A pivot given in the template is kept.
  if (!attributes.Has("pivot")) GetObject().pivot = kFoot;
  shadowWidth_ = attributes.Number("shadow", shadowWidth_);
}

void Prop::Draw(Painter& painter, const Shown& shown) {
  // Looked up at the first draw and then kept; while it is null, the prop is drawn without a
  // shadow and the next draw asks again.
  if (!shadow_) shadow_ = painter.Sprite("shadow");
  if (shadow_ && shadowWidth_ > 0) {
    const Vec2 size = Vec2{1, kShadowHeight} * (shadowWidth_ * shown.size.x);
    Pose pose = shown.pose;
    // Centres the shadow on the foot. For a picture of 100 by 100 and a share of 0.85, it is 85 by
    // 21.25 and its corner lies at (7.5, 83.175).
    pose.at = shown.pose.Apply(shown.size * kFoot - size / 2);
    painter.Draw(*shadow_, pose, size, {.opacity = shown.opacity});
  }
  Image::Draw(painter, shown);
}

void SleepsUnseen::OnCreated() {
  WorldSight& sight = Service<WorldSight>();
  Listen(sight.OnChange.Subscribe([this](const GroundView& view) { Look(view); }));
  // These two subscriptions are also what wakes the object again, since only Look switches it on.
  Listen(GetStage().OnSeenChanged.Subscribe([this, &sight] { Look(sight.View()); }));
  Look(sight.View());
}

void SleepsUnseen::Look(const GroundView& view) {
  Object& object = GetObject();
  const Vec2 size = object.Size() * view.zoom;
  // At zoom 0.5, an object 300 wide covers 150 pixels; with its pivot in the middle, the corner
  // lies 75 to the left of its place.
  const Vec2 corner = view.ToScreen(GroundPlace(object)) - size * object.pivot;
  object.SetActive(GetStage().Seen().Overlaps({corner.x, corner.y, size.x, size.y}));
}

void Shade::Read(const Attributes& attributes) { color_ = attributes.GetColor("color"); }

void Shade::Draw(Painter& painter, const Shown& shown) {
  painter.Fill({0, 0, shown.size.x, shown.size.y}, shown.pose,
               {color_.r, color_.g, color_.b, color_.a * shown.opacity});
}

void UntilActIsOver::Read(const Attributes& attributes) {
  act_ = ActId{static_cast<int>(attributes.Number("untilAct"))};
}
