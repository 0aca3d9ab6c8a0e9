#pragma once

#include "platform/engine/scene/component.h"

// Keeps something of the screen on a point of the world, and parks it while that is out of sight.
class WorldSpaceAnchor : public Component {
 public:
  using Component::Component;

  void SetPivot(Ref<Object> pivot);  // none destroys it
  void RemovePivot() { GetObject().Destroy(); }
  void SetDynamicPivot(bool isDynamic);  // else the point is where the pivot stands now

  Vec3 offset = {};
  bool verticalCull = true;
  bool horizontalCull = false;

  Event<bool> OnOutOfScreenBounds;

  void OnEnabled() override;
  void LateUpdate() override;

 private:
  Vec3 PivotPoint() const;
  bool IsOutOfBounds(Vec2 place) const;

  Ref<Object> pivot_;
  Vec3 staticPoint_ = {};
  bool isDynamic_ = false;
  bool wasOutOfBounds_ = false;
};
