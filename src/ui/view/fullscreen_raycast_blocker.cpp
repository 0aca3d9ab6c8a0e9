/*
 * Blocks input and returns a hold whose callback owns that block and turns the back key on again.
 */
#include "ui/view/fullscreen_raycast_blocker.h"

#include <memory>
#include <utility>

#include "platform/engine/input/input.h"
#include "ui/closeable_ui_manager.h"

UIHold FullscreenRaycastBlocker::Enable(bool disableBackButton, std::string reason) {
  stack_.SetHandleBackButton(!disableBackButton);
  const auto fingers = std::make_shared<InputHold>(input_.blockers.Block(std::move(reason)));
  // The stack may be gone before the hold is dropped, hence the Ref and the check.
  return UIHold([fingers, stack = Ref<ICloseableUIManager>(stack_)] {
    if (stack) stack->SetHandleBackButton(true);
  });
}
