/*
 * Translates between the engine's ground camera and screen places that carry a depth. Height and
 * depth are mirror images: each is the camera's height minus the other, so a point on the ground,
 * at height 0, has the full camera height as its depth.
 */
#include "toolkit/view/spare/camera_wrapper.h"

#include "platform/engine/scene/camera.h"
#include "platform/engine/scene/stage.h"

CameraWrapper::CameraWrapper(Camera& camera, const IScreenPlane& screen)
    : camera_(camera), screen_(screen) {}

float CameraWrapper::ScreenPlaneDistance() {
  if (!planeDistance_) planeDistance_ = screen_.PlaneDistance();
  return *planeDistance_;
}

float CameraWrapper::FarClipPlane() const { return Camera::kFarClipPlane; }

Vec3 CameraWrapper::ScreenToWorldPoint(Vec3 position) const {
  Vec3 point = camera_->ToGround({position.x, position.y});
  // Only the height is replaced; x and z stay those of the ground point.
  point.y = Camera::kHeight - position.z;
  return point;
}

Vec3 CameraWrapper::WorldToScreenPoint(Vec3 position) const {
  const Vec2 place = camera_->ToScreen(position);
  return {place.x, place.y, Camera::kHeight - position.y};
}

Vec3 CameraWrapper::WorldToViewportPoint(Vec3 position) const {
  const Vec3 place = WorldToScreenPoint(position);
  return {place.x / kScreenSize.x, place.y / kScreenSize.y, place.z};
}
