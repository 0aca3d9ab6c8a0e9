/*
 * Puts a new view out of sight, by Close if it is closeable, and destroys views that may be gone.
 */
#include "toolkit/view/view_registration.h"

#include "platform/engine/scene/component.h"
#include "toolkit/closeable.h"

void HideNewView(Component& view) {
  if (auto* screen = dynamic_cast<ICloseable*>(&view)) return screen->Close();
  view.GetObject().SetActive(false);
}

void DestroyView(Component* view) {
  if (view) view->GetObject().Destroy();
}
