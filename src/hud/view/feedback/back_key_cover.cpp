/*
 * Holds the back key unless the front screen is drawn over the cover, and decides this anew
 * whenever a screen opens or closes.
 */
#include "hud/view/feedback/back_key_cover.h"

#include "ui/closeable_ui_manager.h"
#include "ui/view/closeable_ui.h"

BackKeyCover::BackKeyCover(ICloseableUIManager& stack, const Object& cover)
    : stack_(stack), layer_(LayerDrawnIn(cover)) {
  subscriptions_ += stack.OnOpened.Subscribe([this] { Update(); });
  subscriptions_ += stack.OnClosed.Subscribe([this] { Update(); });
  Update();
}

void BackKeyCover::Update() {
  const ICloseable* front = stack_.CurrentOpen();
  // An equal layer counts as over it: with layer_ 3, a front screen on 2 is covered, one on 3 is
  // not.
  const bool isCovered = !front || front->Layer() < layer_;
  backKey_ = isCovered ? stack_.HoldBackButton() : UIHold();
}
