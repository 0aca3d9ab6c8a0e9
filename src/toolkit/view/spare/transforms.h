#pragma once

#include "base/geometry.h"
#include "base/ref.h"
#include "platform/engine/scene/component.h"

// Where a scene object stands, for models that know nothing of scenes. Positions are points of the
// world: x to the right, z up the screen. Local points are pixels from the object's pivot.
class IReadOnlyTransform {
 public:
  virtual ~IReadOnlyTransform() = default;
  virtual Vec3 Position() const = 0;
  virtual float Rotation() const = 0;  // degrees, clockwise
  virtual Vec2 InverseTransformPoint(Vec3 position) const = 0;
  virtual Vec3 TransformPoint(Vec2 position) const = 0;
};

class ReadOnlyTransform : public IReadOnlyTransform {
 public:
  explicit ReadOnlyTransform(Object& object) : object_(object) {}
  Vec3 Position() const override { return TransformPoint({}); }
  float Rotation() const override;
  Vec2 InverseTransformPoint(Vec3 position) const override;
  Vec3 TransformPoint(Vec2 position) const override;

 protected:
  const Ref<Object> object_;  // once it is destroyed, every question throws
};

class ReadOnlyRectTransform : public ReadOnlyTransform {
 public:
  using ReadOnlyTransform::ReadOnlyTransform;
  Rect GetRect() const;
};

class VantoTransform : public Component, public IReadOnlyTransform {
 public:
  explicit VantoTransform(Object& object) : Component(object), transform_(object) {}
  Vec3 Position() const override { return transform_.Position(); }
  void SetPosition(Vec3 position);
  float Rotation() const override { return transform_.Rotation(); }
  void SetRotation(float degrees);
  Vec2 InverseTransformPoint(Vec3 position) const override {
    return transform_.InverseTransformPoint(position);
  }
  Vec3 TransformPoint(Vec2 position) const override { return transform_.TransformPoint(position); }

 private:
  ReadOnlyTransform transform_;
};
