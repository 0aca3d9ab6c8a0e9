/*
 * Declares a popup from four named parts: a dimmer that fades in, a window that grows, an item and
 * a button.
 */
#pragma once

#include <string_view>

#include "platform/engine/drawing/image.h"
#include "platform/engine/input/button.h"
#include "platform/engine/scene/view.h"

// Shows what was merged. Its button destroys it.
class DemoPopup : public View {
 public:
  using View::View;

  void Open(std::string_view item);

 private:
  Part<Object> dimmer_{*this, "dimmer"};
  Part<Object> window_{*this, "window"};
  Part<Image> item_{*this, "item"};
  Part<Button> ok_{*this, "ok"};
};
