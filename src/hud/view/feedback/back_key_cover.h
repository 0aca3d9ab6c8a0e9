#pragma once

#include "base/event.h"
#include "ui/ui_hold.h"

class ICloseableUIManager;
class Object;

// For what fills the screen without standing on the stack: while this lives, the back key leaves
// the screens under it alone. It still closes those that are drawn over it.
class BackKeyCover {
 public:
  BackKeyCover(ICloseableUIManager& stack, const Object& cover);

 private:
  void Update();

  ICloseableUIManager& stack_;
  const int layer_;
  UIHold backKey_;
  Subscriptions subscriptions_;
};
