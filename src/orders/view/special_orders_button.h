#pragma once

#include <string_view>

#include "platform/engine/drawing/image.h"
#include "ui/view/widgets/base_hud_button.h"

// Somebody waits with a special order: first in the strip, and at the edge of the map.
class SpecialOrdersButton : public BaseHUDButton {
 public:
  using BaseHUDButton::BaseHUDButton;

  void Show(std::string_view portrait) {
    portrait_->SetSprite(portrait);
    GetObject().SetActive(true);
    SetNotificationActive(true);
  }
  void Hide() {
    SetNotificationActive(false);
    GetObject().SetActive(false);
  }

 private:
  Part<Image> portrait_{*this, "portrait"};
};
