#include "camera/camera_drag.h"

#include "platform/engine/input/input.h"
#include "platform/engine/scene/stage.h"
#include "platform/engine/scene/templates.h"

namespace {

constexpr float kStandsStill = 0.01f;  // the square of a speed

Vec3 Shifted(const Vec3& position, const Vec3& way, float times = 1) {
  return {position.x + way.x * times, position.y + way.y * times, position.z + way.z * times};
}

Vec3 WayBetween(const Vec3& from, const Vec3& to) { return Shifted(to, from, -1); }

bool IsMoving(const Vec3& velocity) {
  return velocity.x * velocity.x + velocity.z * velocity.z > kStandsStill;
}

}  // namespace

void CameraDrag::Read(const Attributes& attributes) {
  friction_ = attributes.Number("friction", friction_);
}

Vec3 CameraDrag::Position() const { return GroundPlace(GetObject()); }

void CameraDrag::SetPosition(const Vec3& position, bool clamp) {
  Place(position, clamp);
  velocity_ = {};
}

void CameraDrag::SetBounds(ICameraBounds& bounds) {
  bounds.RefreshBounds();
  safeArea_ = bounds.SafeArea();
}

void CameraDrag::SetEnabled(bool isEnabled) {
  if (isEnabled && !isOn_) {
    isDragging_ = false;
    velocity_ = {};
  }
  isOn_ = isEnabled;
}

void CameraDrag::Place(const Vec3& position, bool clamp) {
  SetGroundPlace(GetObject(), clamp && safeArea_ ? safeArea_->Clamp(position) : position);
  OnPositionChange.Raise();
}

// Comes before the camera looks, which is late in each frame.
void CameraDrag::Update() {
  if (!isOn_) return;
  const Input& input = Service<Input>();
  const std::vector<Finger>& fingers = input.Fingers();
  if (fingers.size() > 1) {
    isDragging_ = false;  // the finger that stays must be lifted first
    return;
  }
  if (fingers.size() == 1) {
    const Finger& finger = fingers.front();
    if (finger.phase == FingerPhase::Began) {
      if (!input.IsOverScreenObject(finger.at)) Press(finger.at);
    } else if (isDragging_ && finger.phase == FingerPhase::Moved) {
      Follow(finger.at);
    }
    return;
  }
  if (isDragging_) Release();
  if (IsMoving(velocity_)) Glide();
}

void CameraDrag::Press(Vec2 at) {
  isDragging_ = true;
  dragOrigin_ = camera_->ToGround(at);
  lastPosition_ = Position();
  velocity_ = {};
}

void CameraDrag::Follow(Vec2 at) {
  lastPosition_ = Position();
  Place(Shifted(lastPosition_, WayBetween(camera_->ToGround(at), dragOrigin_)));
}

void CameraDrag::Release() {
  isDragging_ = false;
  const auto seconds = static_cast<float>(GetStage().Clock().DeltaTime());
  if (seconds <= 0) return;
  const Vec3 way = WayBetween(lastPosition_, Position());
  velocity_ = {way.x / seconds, 0, way.z / seconds};
}

void CameraDrag::Glide() {
  const auto seconds = static_cast<float>(GetStage().Clock().DeltaTime());
  Place(Shifted(Position(), velocity_, seconds));
  velocity_ = {velocity_.x * friction_, 0, velocity_.z * friction_};
  if (!IsMoving(velocity_)) OnMovementStopped.Raise();
}
