/*
 * Start records the place and zoom of the world camera, and ZoomBack, PlaceBack and AnimateBack
 * return to those values, so it has to run before them. The two flights share Move, which ends
 * when the camera has stopped animating; the other two set the camera within the call.
 */
#include "story/acts/view/act_camera_controller.h"

#include "camera/camera_drag.h"
#include "map/view/acts/act_stage_view.h"

void ActCameraController::Start() {
  ICameraDrag& camera = cameras_.WorldCamera();
  previousPosition_ = camera.Position();
  previousZoom_ = camera.CurrentZoom();
  // A repeated Start keeps the lock it already holds, but the place and zoom above are taken anew.
  if (!lock_) lock_.emplace(cameras_);
}

Routine ActCameraController::AnimateCamera(const ActCameraView& pivot) {
  return Move(pivot.Position(), pivot.CameraZoom());
}

void ActCameraController::ZoomBack() { cameras_.WorldCamera().SetZoom(previousZoom_); }

void ActCameraController::PlaceBack() {
  ZoomBack();
  cameras_.WorldCamera().SetPosition(previousPosition_);
}

Routine ActCameraController::AnimateBack(std::optional<Vec3> position) {
  return Move(position.value_or(previousPosition_), previousZoom_);
}

Routine ActCameraController::Move(Vec3 position, float zoom) {
  ICameraDrag& camera = cameras_.WorldCamera();
  camera.AnimateToPosition(
      {.position = position, .zoom = zoom, .enableDragOnEnd = false, .duration = kMoveSeconds});
  co_await Until([&] { return !camera.IsAnimating(); });
}
