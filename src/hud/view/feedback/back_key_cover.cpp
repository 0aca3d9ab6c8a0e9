#include "hud/view/feedback/back_key_cover.h"

#include <algorithm>

#include "ui/closeable_ui_manager.h"

BackKeyCover::BackKeyCover(ICloseableUIManager& stack)
    : stack_(stack), covered_(stack.Closeables()) {
  subscriptions_ += stack.OnOpened.Subscribe([this] { Update(); });
  subscriptions_ += stack.OnClosed.Subscribe([this] { Update(); });
  Update();
}

void BackKeyCover::Update() {
  const ICloseable* top = stack_.CurrentOpen();
  const bool isCovered = !top || std::ranges::count(covered_, top) > 0;
  backKey_ = isCovered ? stack_.HoldBackButton() : UIHold();
}
