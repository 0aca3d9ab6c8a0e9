/*
 * Turns taps into clicks and switches the solid parts it has collected on and off together with
 * its own state.
 */
#include "toolkit/view/spare/world_clickable.h"

#include "platform/engine/input/touch_solid.h"
#include "toolkit/view/spare/input_module.h"

void WorldClickable::OnEnabled() {
  // Once parts have been found, later enablings keep that list and do not search again.
  if (!colliders_.empty()) return;
  for (Solid* part : GetObject().Collect<Solid>(false)) colliders_.push_back(part);
  SetInteractable(interactable_);
}

void WorldClickable::SetInteractable(bool interactable) {
  interactable_ = interactable;
  for (const Ref<Solid>& part : colliders_) {
    if (part) part->SetSolid(interactable);
  }
}

void WorldClickable::Click() { HandleClick({}); }

void WorldClickable::HandleClick(const PointerEventData& eventData) {
  // A subclass hears of the click before the listeners of OnClick do.
  OnPointerClick(eventData);
  OnClick.Raise();
}

void WorldClickable::OnTap(const Touch& touch) {
  // A part that was shown later is solid all the same.
  if (interactable_) HandleClick({touch.finger, touch.at, &GetObject()});
}
