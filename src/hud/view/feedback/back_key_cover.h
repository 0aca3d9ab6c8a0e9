#pragma once

#include <vector>

#include "base/event.h"
#include "ui/ui_hold.h"

class ICloseable;
class ICloseableUIManager;

// For what fills the screen without standing on the stack: while this lives, the back key leaves
// the screens under it alone. It still closes those that are opened over it.
class BackKeyCover {
 public:
  explicit BackKeyCover(ICloseableUIManager& stack);

 private:
  void Update();

  ICloseableUIManager& stack_;
  std::vector<ICloseable*> covered_;
  UIHold backKey_;
  Subscriptions subscriptions_;
};
