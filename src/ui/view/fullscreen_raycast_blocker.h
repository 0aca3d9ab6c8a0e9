#pragma once

#include <string>

#include "ui/ui_hold.h"

class ICloseableUIManager;
class Input;

// Swallows all touches while something is shown that the player has to wait for.
class FullscreenRaycastBlocker {
 public:
  FullscreenRaycastBlocker(Input& input, ICloseableUIManager& stack)
      : input_(input), stack_(stack) {}

  // Dropping the hold frees the fingers, and switches the back key on.
  [[nodiscard]] UIHold Enable(bool disableBackButton, std::string reason = "an animation");

 private:
  Input& input_;
  ICloseableUIManager& stack_;
};
