#pragma once

#include <optional>

#include "camera/camera_bounds.h"
#include "platform/engine/scene/camera.h"

// The world camera as others move it. Positions are on the ground.
class ICameraDrag {
 public:
  virtual ~ICameraDrag() = default;

  virtual Vec3 Position() const = 0;
  virtual void SetPosition(const Vec3& position, bool clamp = true) = 0;  // at once; ends a glide
  virtual void SetBounds(ICameraBounds& bounds) = 0;
  virtual bool Enabled() const = 0;  // whether the player may move it
  virtual void SetEnabled(bool isEnabled) = 0;
  virtual Camera& GetCamera() const = 0;

  Event<> OnMovementStopped;  // a glide came to rest
  Event<> OnPositionChange;
};

// What the camera stands on. One finger drags it over the map, the ground stays under the finger;
// when it is let go it glides on for a while:
//   <CameraDrag friction="0.9"><Camera id="camera"/></CameraDrag>
class CameraDrag : public View, public ICameraDrag {
 public:
  explicit CameraDrag(Object& object) : View(object) { SetUpdating(true); }

  Vec3 Position() const override;
  void SetPosition(const Vec3& position, bool clamp = true) override;
  void SetBounds(ICameraBounds& bounds) override;
  bool Enabled() const override { return isOn_; }
  void SetEnabled(bool isEnabled) override;
  Camera& GetCamera() const override { return *camera_; }

  void Read(const Attributes& attributes) override;
  void Update() override;

 private:
  void Press(Vec2 at);
  void Follow(Vec2 at);
  void Release();
  void Glide();
  void Place(const Vec3& position, bool clamp = true);

  Part<Camera> camera_{*this, "camera"};
  std::optional<CameraBounds> safeArea_;
  float friction_ = 0.9f;  // what is left of the speed after a frame
  bool isOn_ = true;
  bool isDragging_ = false;
  Vec3 dragOrigin_;    // the ground that the finger holds
  Vec3 lastPosition_;  // before the finger's last move
  Vec3 velocity_;      // units a second
};
