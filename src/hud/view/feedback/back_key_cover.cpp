#include "hud/view/feedback/back_key_cover.h"

#include "ui/closeable_ui_manager.h"
#include "ui/view/closeable_ui.h"

static int LayerDrawnIn(const Object& object) {
  if (object.Layer()) return *object.Layer();
  return object.Parent() ? LayerDrawnIn(*object.Parent()) : 0;
}

BackKeyCover::BackKeyCover(ICloseableUIManager& stack, const Object& cover)
    : stack_(stack), layer_(LayerDrawnIn(cover)) {
  subscriptions_ += stack.OnOpened.Subscribe([this] { Update(); });
  subscriptions_ += stack.OnClosed.Subscribe([this] { Update(); });
  Update();
}

void BackKeyCover::Update() {
  const auto* top = dynamic_cast<const CloseableUI*>(stack_.CurrentOpen());
  const bool isCovered = !top || LayerDrawnIn(top->GetObject()) < layer_;
  backKey_ = isCovered ? stack_.HoldBackButton() : UIHold();
}
