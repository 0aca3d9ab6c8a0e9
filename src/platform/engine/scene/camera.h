#pragma once

#include "platform/engine/scene/component.h"

// The world is a flat ground that a camera sees from above: x grows to the right, z up the screen,
// and y, the height, is not seen. The point (x, y, z) stands at the pixel (x, -z) * kPixelsPerUnit
// of a world's root, so that a map is laid out in pixels like any screen.
inline constexpr float kPixelsPerUnit = 192;

// Where the pivot of an object stands on the ground.
Vec3 GroundPlace(const Object& object);
void SetGroundPlace(Object& object, Vec3 place);

// The part of the ground that the screen shows.
struct GroundView {
  Vec2 center = {};  // the pixel of the world in the middle of the screen
  float zoom = 1;

  Vec2 ToScreen(Vec3 point) const;
  Vec3 ToGround(Vec2 screenPoint) const;  // at height 0

  bool operator==(const GroundView&) const = default;
};

class Camera;

// What the active camera sees: the one that was shown last.
class WorldSight {
 public:
  void Show(const GroundView& view);
  void SetCamera(const Camera& camera);
  void Look();  // through it; once a frame too, when everything stands where it is drawn
  const GroundView& View() const { return view_; }

  Event<GroundView> OnChange;

 private:
  Ref<const Camera> camera_;
  GroundView view_;
};

// What hangs below it stands on the ground: <World>. It hangs on the screen's root and follows the
// camera; there may be one for each scene.
class WorldRoot : public Component {
 public:
  using Component::Component;
  void OnCreated() override;

 private:
  void Follow(const GroundView& view);
};

// The eye over the ground: <Camera orthographic="5"/>. It hangs on any object and sees what lies
// below it; what has moved it before the frame is drawn is seen in that frame.
class Camera : public Component {
 public:
  using Component::Component;

  static constexpr float kHeight = 10;  // over the ground
  static constexpr float kFarClipPlane = 20;

  // Half the height that is seen, in units. At 5 the ground is seen as large as it was laid out.
  float OrthographicSize() const { return size_; }
  void SetOrthographicSize(float size);

  Vec3 Place() const;
  void SetPlace(Vec3 place);
  GroundView View() const;

  Vec2 ToScreen(Vec3 point) const { return View().ToScreen(point); }
  Vec3 ToGround(Vec2 screenPoint) const { return View().ToGround(screenPoint); }

  void Read(const Attributes& attributes) override;
  void OnEnabled() override;

 private:
  void Look() const;  // at once, for who asks what the screen shows now

  float size_ = 5;
};
