/*
 * A click runs the override if one is set, and otherwise closes the nearest screen among the
 * parents.
 */
#include "ui/view/close_button.h"

#include "ui/view/closeable_ui.h"

void CloseButton::OnCreated() {
  Listen(OnClick.Subscribe([this] { CloseScreen(); }));
}

void CloseButton::CloseScreen() {
  if (const auto close = override_) return close();  // a copy: it may replace itself
  if (auto* screen = GetObject().InParents<CloseableUI>()) screen->Close();
}
