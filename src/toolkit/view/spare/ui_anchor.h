#pragma once

#include "platform/engine/scene/component.h"

// Keeps the pivot of its object on that of another one, wherever that stands in the tree.
class UIAnchor : public Component {
 public:
  using Component::Component;

  Vec2 Offset = {};  // in pixels of the parent

  void SetTarget(Ref<Object> target);  // none: it stays where it is
  const Ref<Object>& Target() const { return target_; }

  void OnEnabled() override;
  void LateUpdate() override;

 private:
  void Reposition();

  Ref<Object> target_;
};
