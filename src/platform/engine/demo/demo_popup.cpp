/*
 * Fills the popup, ties its button to its end and starts its entrance.
 */
#include "platform/engine/demo/demo_popup.h"

#include "platform/engine/motion/motions.h"

void DemoPopup::Open(std::string_view item) {
  item_->SetSprite(item);
  Listen(ok_->OnClick.Subscribe([this] { GetObject().Destroy(); }));

  Motions& motions = Service<Motions>();
  // Unseen at first, so the fade has somewhere to start.
  dimmer_->opacity = 0;
  motions.Fade(*dimmer_, 1, 0.2);
  window_->scale = {0.6f, 0.6f};
  motions.Scale(*window_, {1, 1}, 0.35, {.ease = Ease::OutBack});
}
