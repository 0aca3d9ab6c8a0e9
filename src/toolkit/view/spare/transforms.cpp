/*
 * Converts between an object's own pixels, counted from its pivot, and points of the world, by
 * multiplying the poses of all objects around it.
 */
#include "toolkit/view/spare/transforms.h"

#include "platform/engine/scene/camera.h"

namespace {

// Of the top left corner, in the pixels of the world that the object stands in.
Pose PoseInWorld(const Object& object) {
  Pose pose = object.LocalPose();
  // Stops below the world root, whose own pose is left out.
  for (const Object* outer = object.Parent(); outer && !outer->Get<WorldRoot>();
       outer = outer->Parent()) {
    pose = outer->LocalPose() * pose;
  }
  return pose;
}

}  // namespace

float ReadOnlyTransform::Rotation() const { return PoseInWorld(*object_).angle; }

Vec3 ReadOnlyTransform::TransformPoint(Vec2 position) const {
  // Poses start at the top left corner, local points at the pivot.
  const Vec2 pixel = PoseInWorld(*object_).Apply(position + object_->Size() * object_->pivot);
  // Pixels count downwards, z upwards.
  return {pixel.x / kPixelsPerUnit, 0, -pixel.y / kPixelsPerUnit};
}

Vec2 ReadOnlyTransform::InverseTransformPoint(Vec3 position) const {
  const Vec2 pixel = Vec2{position.x, -position.z} * kPixelsPerUnit;
  return PoseInWorld(*object_).Inverse(pixel) - object_->Size() * object_->pivot;
}

Rect ReadOnlyRectTransform::GetRect() const {
  const Vec2 size = object_->Size();
  return {-size.x * object_->pivot.x, -size.y * object_->pivot.y, size.x, size.y};
}

void VantoTransform::SetPosition(Vec3 position) { SetGroundPlace(GetObject(), position); }

// Adds just the difference: within a parent turned by 30, an angle of 10 reads 40, and asking for
// 90 makes it 60.
void VantoTransform::SetRotation(float degrees) { GetObject().angle += degrees - Rotation(); }
