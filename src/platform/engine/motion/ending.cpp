#include "platform/engine/motion/ending.h"

Ending::Ending() : state_(std::make_shared<EndingState>()) { state_->isOver = true; }

Ending EndingQueue::Begin() { return Ending(std::make_shared<EndingState>()); }

void EndingQueue::Finish(const Ending& ending) {
  if (std::exchange(ending.state_->isFinished, true)) return;
  finished_.push_back(ending.state_);
}

void EndingQueue::RaiseAll() {
  // What ends because of these endings is announced in the next frame.
  for (const auto& state : std::exchange(finished_, {})) {
    state->isOver = true;
    state->OnOver.Raise();
  }
}
