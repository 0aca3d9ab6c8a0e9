#pragma once

#include <optional>
#include <vector>

#include "camera/camera_bounds.h"
#include "camera/camera_shake.h"
#include "platform/engine/motion/easing.h"
#include "platform/engine/scene/camera.h"

struct Finger;

// A flight of the world camera.
struct CameraMove {
  Vec3 position = {};
  std::optional<float> zoom = {};  // absent: the one that the player chose last
  bool enableDragOnEnd = true;
  double duration = 0.5;
  bool skipIfCloseToTarget = false;
  float delayBeforeSkipping = 0;  // the share of the duration that is left of a skipped flight
};

// The world camera as others move it. Positions are on the ground, a zoom is an orthographic size.
// Whoever moves it, and wherever to: what the screen sees stays within the bounds.
class ICameraDrag {
 public:
  virtual ~ICameraDrag() = default;

  virtual Vec3 Position() const = 0;
  virtual void SetPosition(const Vec3& position) = 0;  // at once; ends a glide
  virtual void MoveToInitialPosition() = 0;
  virtual void SetBounds(ICameraBounds& bounds) = 0;

  virtual float CurrentZoom() const = 0;
  virtual float NormalizedZoom() const = 0;  // 0 to 1 within the player's range
  virtual float DefaultOrthographicSize() const = 0;
  virtual float EvaluateZoom(float zoomRatio) const = 0;
  virtual void SetZoom(float zoom, bool clamp = true) = 0;  // `clamp`: to the player's range
  virtual void ResetZoom() = 0;

  // A flight or a following replaces the one under way. The player cannot drag meanwhile.
  virtual void AnimateToPosition(const CameraMove& move) = 0;
  virtual Routine AnimateToPositionRoutine(CameraMove move) = 0;  // for the caller to run
  // Until the target is destroyed, or somebody enables the drag.
  virtual void FollowTarget(Object& target, float smoothTime = 0.3f) = 0;
  virtual bool IsAnimating() const = 0;
  virtual void StopAnimating(bool enableDrag = true) = 0;

  virtual bool Enabled() const = 0;  // whether the player may move it
  virtual void SetEnabled(bool isEnabled) = 0;
  virtual Camera& GetCamera() const = 0;
  virtual ShakeIn2D& Shake() const = 0;

  Event<> OnMovementStopped;  // a glide came to rest
  Event<> OnPositionChange;
  Event<> OnZoomChange;
};

// What the camera stands on. One finger drags it over the map, the ground stays under the finger;
// when it is let go it glides on for a while. Two fingers zoom, along the curve `sizes`:
//   <CameraDrag friction="0.9" sizes="0: 3; 1: 5" sensitivity="0.01">
//     <Camera id="camera" shakes="yes"/>
//   </CameraDrag>
class CameraDrag : public View, public ICameraDrag {
 public:
  explicit CameraDrag(Object& object) : View(object) { SetUpdating(true); }

  Vec3 Position() const override;
  void SetPosition(const Vec3& position) override;
  void MoveToInitialPosition() override { SetPosition(initialPosition_); }
  void SetBounds(ICameraBounds& bounds) override;

  float CurrentZoom() const override { return zoom_; }
  float NormalizedZoom() const override;
  float DefaultOrthographicSize() const override { return defaultSize_; }
  float EvaluateZoom(float zoomRatio) const override { return sizes_.At(zoomRatio); }
  void SetZoom(float zoom, bool clamp = true) override;
  void ResetZoom() override { SetZoom(defaultSize_); }

  void AnimateToPosition(const CameraMove& move) override;
  Routine AnimateToPositionRoutine(CameraMove move) override { return Fly(this, move); }
  void FollowTarget(Object& target, float smoothTime = 0.3f) override;
  bool IsAnimating() const override { return animation_.IsRunning(); }
  void StopAnimating(bool enableDrag = true) override;

  bool Enabled() const override { return isOn_; }
  void SetEnabled(bool isEnabled) override;  // never while it is locked
  void SetLocked(bool isLocked) { isLocked_ = isLocked; }
  Camera& GetCamera() const override { return *camera_; }
  ShakeIn2D& Shake() const override { return *shake_; }

  void Read(const Attributes& attributes) override;
  void OnCreated() override;
  void Update() override;
  void LateUpdate() override;

 private:
  static Routine Fly(Ref<CameraDrag> self, CameraMove move);
  static Routine Trail(Ref<CameraDrag> self, Ref<Object> target, float smoothTime);
  Vec3 Reachable(const Vec3& position, float zoom) const;
  float HeightsSeen() const;  // how many times the screen's height the window shows
  void Place(const Vec3& position);

  void ReadOneFinger(const Finger& finger);
  void ReadTwoFingers(const Finger& first, const Finger& second);
  void Release();
  void Glide();

  Part<Camera> camera_{*this, "camera"};
  Part<ShakeIn2D> shake_{*this, "camera"};
  std::optional<CameraBounds> safeArea_;
  float friction_ = 0.9f;  // what is left of the speed after a frame
  Curve sizes_;
  float sensitivity_ = 0;
  bool canZoom_ = true;
  Vec3 initialPosition_;
  float defaultSize_ = 0;

  float zoom_ = 0;
  float playerZoom_ = 0;  // where the last pinch left it
  bool isOn_ = true;
  bool isLocked_ = false;
  bool isDragging_ = false;
  std::optional<float> pinchDistance_;  // in the last frame; absent: no pinch
  Vec3 dragOrigin_;                     // the ground that the finger holds
  Vec3 lastPosition_;                   // before the finger's last move
  Vec3 velocity_;                       // units a second
  UniqueCoroutine animation_{*this};
};
