/*
 * Fills the box, mirrors its layout to the speaker's side and brings it to the end of its parent's
 * children.
 */
#include "story/dialogs/view/dialog_view.h"

#include <cmath>

void DialogView::Setup(std::string_view name, std::string_view portrait, Color color) {
  portrait_->SetSprite(portrait);
  plate_->Setup(name, color);
}

void DialogView::Enable(PortraitSide side) {
  // Both are placed from the middle of the box.
  for (Object* object : {&portrait_->GetObject(), &plate_->GetObject()}) {
    // Changes the sign and keeps the distance, so repeated calls do not drift: 120 becomes -120 on
    // the left and 120 on the right.
    object->at.x = std::copysign(object->at.x, side == PortraitSide::Left ? -1.0f : 1.0f);
  }
  portrait_->SetMirrored(side == PortraitSide::Right);

  Object& box = GetObject();
  box.SetActive(true);
  box.SetSiblingIndex(static_cast<int>(box.Parent()->Children().size()) - 1);
}

void DialogView::SetDialogueEndIndicatorActive(bool isActive) {
  button_->GetObject().SetActive(!isActive);
}
