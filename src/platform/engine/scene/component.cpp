/*
 * Runs a component's coroutines, on a runner made at first use, and enters it in the stage's
 * update list.
 */
#include "platform/engine/scene/component.h"

#include "platform/engine/scene/stage.h"

Component::~Component() = default;

RunHandle Component::StartCoroutine(Routine routine) {
  if (!isEnabled_) return {};
  if (!runner_) runner_ = std::make_unique<CoroutineRunner>(GetStage().Scheduler(), Name());
  return runner_->StartCoroutine(std::move(routine));
}

void Component::StopAllCoroutines() {
  if (runner_) runner_->StopAllCoroutines();
}

void Component::SetUpdating(bool isUpdating) {
  isUpdating_ = isUpdating;
  // Switching off leaves it listed, so switching on again must not list it twice.
  if (!isUpdating || std::exchange(isListed_, true)) return;
  GetStage().updating_.push_back(this);
}
