/*
 * Raises one event on a press, and another if the finger is lifted over its object or something
 * below it.
 */
#include "toolkit/view/spare/world_clickable_view.h"

#include "platform/engine/input/input.h"

bool WorldClickableView::OnPress(const Touch&) {
  OnMouseDownEvent.Raise();
  return true;
}

void WorldClickableView::OnRelease(const Touch& touch) {
  const Object* under = Service<Input>().ObjectAt(touch.at);
  if (under && under->IsBelow(GetObject())) OnMouseUpEvent.Raise();
}
