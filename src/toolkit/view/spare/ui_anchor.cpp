/*
 * Shifts an object by the gap between its pivot and its target's, on every late update while a
 * target is set.
 */
#include "toolkit/view/spare/ui_anchor.h"

#include "toolkit/view/rects.h"

void UIAnchor::SetTarget(Ref<Object> target) {
  target_ = std::move(target);
  SetUpdating(static_cast<bool>(target_));
  Reposition();
}

void UIAnchor::OnEnabled() { Reposition(); }

void UIAnchor::LateUpdate() {
  if (!target_) SetUpdating(false);
  Reposition();
}

void UIAnchor::Reposition() {
  if (!target_) return;
  Object& object = GetObject();
  const Pose parent = object.Parent() ? object.Parent()->World() : Pose();
  // Both pivots are brought into the parent's space, because at is measured there.
  object.at += parent.Inverse(GetWorldPivot(*target_)) - parent.Inverse(GetWorldPivot(object));
  // This does not pile up: the next call measures a gap of minus Offset and adds Offset again, so
  // the object rests.
  object.at += Offset;
}
