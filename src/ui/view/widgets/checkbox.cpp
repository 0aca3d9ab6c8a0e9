/*
 * Keeps the selected flag and shows it by walking the whole tree below the box, so that pairs of
 * on and off switch together at whatever depth they stand.
 */
#include "ui/view/widgets/checkbox.h"

namespace {

void ShowCheckboxState(const Object& parent, bool isSelected) {
  for (const auto& child : parent.Children()) {
    if (child->name == "on") child->SetActive(isSelected);
    if (child->name == "off") child->SetActive(!isSelected);
    ShowCheckboxState(*child, isSelected);
  }
}

}  // namespace

void Checkbox::SetSelected(bool isSelected) {
  isSelected_ = isSelected;
  ShowCheckboxState(GetObject(), isSelected);
}

void Checkbox::SetInteractable(bool isInteractable) {
  button_->SetInteractable(isInteractable);
  GetObject().opacity = isInteractable ? 1 : 0.66f;
}
