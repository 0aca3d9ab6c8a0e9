#pragma once

#include <optional>

#include "base/geometry.h"
#include "base/ref.h"

class Camera;

// How the rules see a camera. The third part of a screen place is its distance from the camera; a
// place of the viewport runs from 0 to 1 over the screen, like anchors.
class ICamera {
 public:
  virtual ~ICamera() = default;
  virtual float ScreenPlaneDistance() = 0;
  virtual float FarClipPlane() const = 0;
  virtual Vec3 ScreenToWorldPoint(Vec3 position) const = 0;
  virtual Vec3 WorldToScreenPoint(Vec3 position) const = 0;
  virtual Vec3 WorldToViewportPoint(Vec3 position) const = 0;
};

// Whoever owns the persistent screen knows how far it stands from the camera.
class IScreenPlane {
 public:
  virtual ~IScreenPlane() = default;
  virtual float PlaneDistance() const = 0;
};

class CameraWrapper : public ICamera {
 public:
  CameraWrapper(Camera& camera, const IScreenPlane& screen);

  float ScreenPlaneDistance() override;  // as it was at the first call
  float FarClipPlane() const override;
  Vec3 ScreenToWorldPoint(Vec3 position) const override;
  Vec3 WorldToScreenPoint(Vec3 position) const override;
  Vec3 WorldToViewportPoint(Vec3 position) const override;

 private:
  Ref<Camera> camera_;
  const IScreenPlane& screen_;
  std::optional<float> planeDistance_;
};
