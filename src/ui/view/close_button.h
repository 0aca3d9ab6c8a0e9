#pragma once

#include <functional>

#include "platform/engine/input/button.h"

// A button that closes the nearest screen above it. <PopupCloseButton/> is the round one.
class CloseButton : public Button {
 public:
  using Button::Button;

  void OverrideClose(std::function<void()> close) { override_ = std::move(close); }
  void ResetOverrides() { override_ = nullptr; }

  void OnCreated() override;

 private:
  void CloseScreen();

  std::function<void()> override_;
};
