#pragma once

#include "platform/engine/input/button.h"
#include "platform/engine/scene/view.h"

// A cross that ends the changing of looks, "Looks/RestorationSelectionUIView". No screen shows it
// yet: the button of the bottom bar does that.
class RestorationSelectionUIView : public View {
 public:
  using View::View;
  const Event<>& OnCloseButtonPressed() const { return close_->OnClick; }

 private:
  Part<Button> close_{*this, "close"};
};
