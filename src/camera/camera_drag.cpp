/*
 * Moves the camera's stand by finger, by glide, by scripted flight or after a target, and zooms it
 * by pinch. Update reads the fingers only while dragging is on; Fly and Trail switch it off and
 * drive the stand themselves. These movements end in Place, which clamps to the safe area for the
 * camera's current size, so a new size has to be set before the position. LateUpdate applies the
 * same limit to the camera itself when a shake has moved it off the stand.
 */
#include "camera/camera_drag.h"

#include <algorithm>
#include <cmath>

#include "options/game_global_settings.h"
#include "platform/engine/input/input.h"
#include "platform/engine/scene/stage.h"
#include "platform/engine/scene/templates.h"
#include "toolkit/small_math.h"

namespace {

using DragSettings = GameGlobalSettings::CameraDrag;

// Equals 0.1 units a second, at or below which a glide counts as over.
constexpr float kStandsStill = 0.01f;  // the square of a speed

Vec3 Shifted(const Vec3& position, const Vec3& way, float times = 1) {
  return {position.x + way.x * times, position.y + way.y * times, position.z + way.z * times};
}

Vec3 WayBetween(const Vec3& from, const Vec3& to) { return Shifted(to, from, -1); }

// Height is left out, so only movement along the ground counts.
float SquaredLength(const Vec3& way) { return way.x * way.x + way.z * way.z; }

bool IsMoving(const Vec3& velocity) { return SquaredLength(velocity) > kStandsStill; }

float PinchDistance(const Finger& first, const Finger& second) {
  const float distance = Length(first.at - second.at) / kScreenSize.y;
  // Squaring makes a pinch act more strongly the wider the fingers are: from 0.2 to 0.3 of the
  // screen's height it changes by 0.05, from 0.5 to 0.6 by 0.11.
  return distance * distance;
}

float FrameSeconds(const Component& component) {
  return static_cast<float>(component.GetStage().Clock().DeltaTime());
}

// One step of a spring that is damped just enough not to swing past its target.
Vec3 SmoothDamp(const Vec3& from, const Vec3& target, Vec3& velocity, float smoothTime,
                float seconds) {
  if (smoothTime <= 0) return target;
  const float stiffness = 2 / smoothTime;
  const float decay = std::exp(-stiffness * seconds);
  // The step is the spring's exact solution, so a long frame does not make it unstable. From rest,
  // 10 units away, with a smoothTime of 0.5 and a frame of 0.25 seconds: stiffness is 4, decay
  // 0.368, push 40, and (10 + 40 * 0.25) * 0.368 = 7.36 units remain. The caller must keep
  // `velocity` for the next step.
  const Vec3 offset = WayBetween(target, from);
  const Vec3 push = Shifted(velocity, offset, stiffness);
  velocity = Shifted({}, Shifted(velocity, push, -stiffness * seconds), decay);
  return Shifted(target, Shifted(offset, push, seconds), decay);
}

}  // namespace

void CameraDrag::Read(const Attributes& attributes) {
  friction_ = attributes.Number("friction", friction_);
  sizes_ = Curve(attributes.Text("sizes", "0: 5"));
  sensitivity_ = attributes.Number("sensitivity") * DragSettings::ZOOM_SENSITIVITY_MULTIPLIER;
  canZoom_ = attributes.Flag("zooms", canZoom_);
}

void CameraDrag::OnCreated() {
  initialPosition_ = Position();
  // The default keeps the camera's own size, even if SetZoom then narrows zoom_ to the curve or
  // the bounds.
  defaultSize_ = playerZoom_ = zoom_ = camera_->OrthographicSize();
  SetZoom(defaultSize_);
  // A change in the height seen changes which places are allowed, so the stand is clamped anew.
  // This also ends a glide.
  Listen(GetStage().OnSeenChanged.Subscribe([this] { SetPosition(Position()); }));
}

Vec3 CameraDrag::Position() const { return GroundPlace(GetObject()); }

void CameraDrag::SetPosition(const Vec3& position) {
  Place(position);
  velocity_ = {};
}

void CameraDrag::SetBounds(ICameraBounds& bounds) {
  bounds.RefreshBounds();
  // This is a copy: after a marker moves, the camera keeps its old limits until SetBounds is
  // called again. The stand itself is not clamped before the next Place.
  safeArea_ = bounds.SafeArea();
}

float CameraDrag::HeightsSeen() const { return GetStage().Seen().height / kScreenSize.y; }

Vec3 CameraDrag::Reachable(const Vec3& position, float zoom) const {
  if (!safeArea_) return position;
  const float heights = HeightsSeen();
  // Capping the zoom first keeps PlacesAt from returning limits in reverse order.
  return safeArea_->PlacesAt(std::min(zoom, safeArea_->LargestZoom(heights)), heights)
      .Clamp(position);
}

void CameraDrag::Place(const Vec3& position) {
  SetGroundPlace(GetObject(), Reachable(position, camera_->OrthographicSize()));
  OnPositionChange.Raise();
}

float CameraDrag::NormalizedZoom() const {
  return std::clamp(InverseLerpUnclamped(sizes_.At(0), sizes_.At(1), zoom_), 0.0f, 1.0f);
}

void CameraDrag::SetZoom(float zoom, bool clamp) {
  if (!canZoom_) return;
  // The cap by the bounds holds even when `clamp` is false.
  if (safeArea_) zoom = std::min(zoom, safeArea_->LargestZoom(HeightsSeen()));
  float ratio = InverseLerpUnclamped(sizes_.At(0), sizes_.At(1), zoom);
  if (clamp) ratio = std::clamp(ratio, 0.0f, 1.0f);
  // zoom_ runs evenly between the curve's ends, while the camera gets the curve's own value at
  // that ratio. With ends 3 and 5, a zoom of 4 gives ratio 0.5, and a clamped 7 gives ratio 2, cut
  // to 1, so zoom_ is 5.
  zoom_ = Lerp(sizes_.At(0), sizes_.At(1), ratio);
  const bool isOnCurve = ratio >= 0 && ratio <= 1;
  camera_->SetOrthographicSize(isOnCurve ? sizes_.At(ratio) : zoom_);
  Place(Position());  // who sees more has less room to stand
  OnZoomChange.Raise();
}

void CameraDrag::SetEnabled(bool isEnabled) {
  // While locked, even a call with true switches the drag off.
  isEnabled = isEnabled && !isLocked_;
  // Only a change from off to on clears the gesture, so that no old drag, pinch or glide resumes;
  // enabling twice does not interrupt a finger.
  if (isEnabled && !isOn_) {
    isDragging_ = false;
    pinchDistance_.reset();
    velocity_ = {};
  }
  isOn_ = isEnabled;
}

void CameraDrag::AnimateToPosition(const CameraMove& move) {
  if (!IsEnabled()) return SetPosition(move.position);
  animation_.Start(Fly(this, move));
}

void CameraDrag::FollowTarget(Object& target, float smoothTime) {
  animation_.Start(Trail(this, target, smoothTime));
}

void CameraDrag::StopAnimating(bool enableDrag) {
  SetEnabled(enableDrag);
  // A stopped flight never reaches its own closing SetEnabled, so `enableDrag` has the last word.
  animation_.Stop();
}

Routine CameraDrag::Fly(Ref<CameraDrag> self, CameraMove move) {
  self->SetEnabled(false);
  const float startZoom = self->zoom_;
  const float endZoom = move.zoom.value_or(self->playerZoom_);
  const Vec3 start = self->Position();
  // Clamped for the final zoom, so that the easing runs to a place the camera can reach instead of
  // stopping early at an edge.
  const Vec3 end = self->Reachable(move.position, endZoom);
  const bool isClose = std::sqrt(SquaredLength(WayBetween(start, end))) <
                       DragSettings::SKIP_ANIMATION_PROXIMITY_VALUE;

  // With delayBeforeSkipping at 0.2 a close flight starts at share 0.8; at 0 it starts at 1 and
  // goes straight to the end below.
  float share = move.skipIfCloseToTarget && isClose ? 1 - move.delayBeforeSkipping : 0;
  while (share < 1) {
    // The zoom comes first because Place clamps by the size just set. It is not clamped, as a
    // flight may leave the player's range.
    self->SetZoom(Hermite(startZoom, endZoom, share), false);
    self->Place(Hermite(start, end, share));
    // Without a duration, one frame is spent at the start and the next goes to the end.
    share += move.duration > 0 ? FrameSeconds(*self) / static_cast<float>(move.duration) : 1;
    co_await NextFrame();
    // The camera may have been destroyed during the wait.
    if (!self) co_return;
  }
  // The last step may carry the share past 1, so the end is set exactly.
  self->SetZoom(endZoom, false);
  self->Place(end);
  self->SetEnabled(move.enableDragOnEnd);
}

Routine CameraDrag::Trail(Ref<CameraDrag> self, Ref<Object> target, float smoothTime) {
  self->SetEnabled(false);
  Vec3 velocity;
  // Enabling the drag ends the following. If the target goes first, the drag stays off until
  // somebody enables it.
  while (!self->isOn_ && target) {
    self->Place(SmoothDamp(self->Position(), GroundPlace(*target), velocity, smoothTime,
                           FrameSeconds(*self)));
    co_await NextFrame();
  }
}

// Comes before the camera looks, which is late in each frame.
void CameraDrag::Update() {
  if (!isOn_) return;
  const std::vector<Finger>& fingers = Service<Input>().Fingers();
  if (fingers.size() > 1) isDragging_ = false;  // the finger that stays must be lifted first
  if (fingers.size() == 2) return ReadTwoFingers(fingers[0], fingers[1]);
  // Any count but two ends the pinch, and a new one needs a second finger that has just begun.
  pinchDistance_.reset();
  if (fingers.size() == 1) return ReadOneFinger(fingers[0]);
  // Two or more fingers have cleared the flag and one has returned above, so this is the frame in
  // which the last finger is gone.
  if (isDragging_) Release();
  if (IsMoving(velocity_)) Glide();
}

// A shake moves the eye on its stand, and must not show what lies beside the map either.
void CameraDrag::LateUpdate() {
  if (camera_->GetObject().at == Vec2{}) return;
  camera_->SetPlace(Reachable(GroundPlace(camera_->GetObject()), camera_->OrthographicSize()));
}

void CameraDrag::ReadOneFinger(const Finger& finger) {
  if (finger.phase == FingerPhase::Began && !Service<Input>().IsOverScreenObject(finger.at)) {
    isDragging_ = true;
    dragOrigin_ = camera_->ToGround(finger.at);
    lastPosition_ = Position();
    velocity_ = {};
  } else if (finger.phase == FingerPhase::Moved && isDragging_) {
    lastPosition_ = Position();
    // If the finger took hold of x 4 and is now over x 6, the stand moves by -2, which brings 4
    // back under the finger.
    Place(Shifted(lastPosition_, WayBetween(camera_->ToGround(finger.at), dragOrigin_)));
  }
}

void CameraDrag::ReadTwoFingers(const Finger& first, const Finger& second) {
  const Input& input = Service<Input>();
  const float distance = PinchDistance(first, second);
  if (!first.IsDown() || !second.IsDown()) {
    pinchDistance_.reset();
  } else if (second.phase == FingerPhase::Began) {
    // Leaving pinchDistance_ empty makes the later moves of these two fingers do nothing.
    if (input.IsOverScreenObject(first.start) || input.IsOverScreenObject(second.start)) return;
    pinchDistance_ = distance;
    velocity_ = {};
  } else if (pinchDistance_ && distance != *pinchDistance_) {
    // Spreading the fingers lowers the zoom: with a sensitivity of 2, going from 0.04 to 0.09
    // takes off 0.1.
    SetZoom(zoom_ - (distance - *pinchDistance_) * sensitivity_);
    // Fly returns to this value when a move names no zoom.
    playerZoom_ = zoom_;
    pinchDistance_ = distance;
  }
}

void CameraDrag::Release() {
  isDragging_ = false;
  const float seconds = FrameSeconds(*this);
  // Measured from the clamped position, so pushing against an edge gives no speed in that
  // direction. A move of 0.1 in a frame of 0.02 seconds gives 5 units a second.
  if (seconds > 0) velocity_ = Shifted({}, WayBetween(lastPosition_, Position()), 1 / seconds);
}

void CameraDrag::Glide() {
  Place(Shifted(Position(), velocity_, FrameSeconds(*this)));
  // At 0.9, a speed of 5 becomes 4.5 and then 4.05, frame by frame.
  velocity_ = Shifted({}, velocity_, friction_);
  // Raised once per glide, since the next Update finds the speed too low to call Glide.
  if (!IsMoving(velocity_)) OnMovementStopped.Raise();
}
