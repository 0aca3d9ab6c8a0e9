#pragma once

#include "platform/engine/input/button.h"

// A button that clicks without being told which sound, unless it says sound="". Its second event
// comes after that feedback.
class ButtonBehaviourUI : public Button {
 public:
  using Button::Button;

  Event<> OnDelayedClick;

  void Read(const Attributes& attributes) override;
  void OnCreated() override;
};
