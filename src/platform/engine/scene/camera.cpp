/*
 * Converts between object pixels, ground units and screen points, and moves every WorldRoot so
 * that the ground appears as the camera sees it. A camera hands itself to WorldSight when enabled;
 * WorldSight asks it for its view and raises OnChange when that differs, and each WorldRoot then
 * sets its own scale and place.
 */
#include "platform/engine/scene/camera.h"

#include <algorithm>

#include "platform/engine/scene/stage.h"
#include "platform/engine/scene/templates.h"

namespace {

// 1920 / 192 / 2 = 5 units.
constexpr float kWholeSize = kScreenSize.y / kPixelsPerUnit / 2;  // sees the ground unscaled
constexpr float kSmallestSize = 0.01f;

Vec3 PixelToGround(Vec2 pixel) { return {pixel.x / kPixelsPerUnit, 0, -pixel.y / kPixelsPerUnit}; }

Vec2 GroundToPixel(Vec3 point) { return Vec2{point.x, -point.z} * kPixelsPerUnit; }

// From the pixels of an object to those of the world it stands in, and back.
Vec2 OutToWorld(const Object* object, Vec2 pixel) {
  // Stops below the WorldRoot, whose pose holds the camera's zoom and shift; with them the result
  // would depend on the view.
  for (; object && !object->Get<WorldRoot>(); object = object->Parent()) {
    pixel = object->LocalPose().Apply(pixel);
  }
  return pixel;
}

Vec2 InFromWorld(const Object* object, Vec2 pixel) {
  if (!object || object->Get<WorldRoot>()) return pixel;
  // The parents are undone first, from the world inwards, and this object's own pose last.
  return object->LocalPose().Inverse(InFromWorld(object->Parent(), pixel));
}

Vec2 PivotInWorld(const Object& object) {
  return OutToWorld(&object, object.Size() * object.pivot);
}

}  // namespace

Vec3 GroundPlace(const Object& object) { return PixelToGround(PivotInWorld(object)); }

void SetGroundPlace(Object& object, Vec3 place) {
  const Object* parent = object.Parent();
  // Only the difference is added, so whatever anchors and pivot contribute cancels out. The height
  // of `place` is lost in GroundToPixel.
  object.at +=
      InFromWorld(parent, GroundToPixel(place)) - InFromWorld(parent, PivotInWorld(object));
}

Vec2 GroundView::ToScreen(Vec3 point) const {
  return kScreenSize / 2 + (GroundToPixel(point) - center) * zoom;
}

Vec3 GroundView::ToGround(Vec2 screenPoint) const {
  return PixelToGround(center + (screenPoint - kScreenSize / 2) / zoom);
}

void WorldSight::Show(const GroundView& view) {
  // Look may run each frame; an unchanged view must not set all listeners to work.
  if (view == view_) return;
  view_ = view;
  OnChange.Raise(view);
}

void WorldSight::SetCamera(const Camera& camera) {
  camera_ = camera;
  Look();
}

void WorldSight::Look() {
  // Without an enabled camera the last view stays.
  if (camera_ && camera_->IsEnabled()) Show(camera_->View());
}

void WorldRoot::OnCreated() {
  WorldSight& sight = Service<WorldSight>();
  Listen(sight.OnChange.Subscribe([this](const GroundView& view) { Follow(view); }));
  // The subscription tells of later changes only, so the present view is taken over here.
  Follow(sight.View());
}

void WorldRoot::Follow(const GroundView& view) {
  Object& root = GetObject();
  root.pivot = {};
  root.scale = {view.zoom, view.zoom};
  // The same sum as in GroundView::ToScreen; the two must change together, or points and objects
  // drift apart.
  root.at = kScreenSize / 2 - view.center * view.zoom;
}

void Camera::SetOrthographicSize(float size) {
  size_ = std::max(size, kSmallestSize);
  Look();
}

Vec3 Camera::Place() const {
  Vec3 place = GroundPlace(GetObject());
  place.y = kHeight;
  return place;
}

void Camera::SetPlace(Vec3 place) {
  SetGroundPlace(GetObject(), place);
  Look();
}

// Size 2.5 gives zoom 5 / 2.5 = 2. The lower limit on size_ keeps this from dividing by zero.
GroundView Camera::View() const { return {PivotInWorld(GetObject()), kWholeSize / size_}; }

void Camera::Read(const Attributes& attributes) {
  size_ = std::max(attributes.Number("orthographic", size_), kSmallestSize);
}

void Camera::OnEnabled() { Service<WorldSight>().SetCamera(*this); }

void Camera::Look() const { Service<WorldSight>().Look(); }
