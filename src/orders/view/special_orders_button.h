#pragma once

#include <string_view>

#include "base/coroutine_runner.h"
#include "platform/engine/drawing/image.h"
#include "ui/view/widgets/base_hud_button.h"

// Somebody waits with a special order: first in the strip, and at the edge of the map.
class SpecialOrdersButton : public BaseHUDButton {
 public:
  using BaseHUDButton::BaseHUDButton;

  void Show(std::string_view portrait);
  void Hide();
  void SetNotificationActive(bool isActive) override;  // it bounces meanwhile

  void PlayCompleteShowAnimation();  // from its start; the idle one follows
  void PlayCompleteIdleAnimation();

 private:
  static Routine PlayCompletion(Ref<ClipPlayer> clips);

  Part<Image> portrait_{*this, "portrait"};
  bool isNotifying_ = false;
  UniqueCoroutine completion_{*this};
};
