#pragma once

#include <vector>

#include "platform/engine/input/touch_tap.h"
#include "platform/engine/scene/component.h"

class Solid;
struct PointerEventData;

// Something on the map that is tapped. It is touched on its own rectangle and on all solid parts
// that are shown when it is first shown itself.
class WorldClickable : public Component, public Tappable {
 public:
  using Component::Component;

  Event<> OnClick;

  bool Interactable() const { return interactable_; }
  void SetInteractable(bool interactable);  // false: fingers reach what lies behind
  void Click();                             // also when it is not interactable
  void HandleClick(const PointerEventData& eventData);

  void OnEnabled() override;
  bool OnPress(const Touch&) override { return true; }
  bool IsTouchableAt(Vec2) const override { return interactable_; }

 protected:
  virtual void OnPointerClick(const PointerEventData& eventData) {}
  void OnTap(const Touch& touch) override;

 private:
  std::vector<Ref<Solid>> colliders_;
  bool interactable_ = true;
};
