/*
 * Each frame drops finished animations, raises a refresh if one is due, and then starts one
 * waiting animation.
 */
#include "orders/view/order_manager_animation_controller.h"

void OrderManagerAnimationController::Disable() {
  main_.Stop();
  waiting_.clear();
  for (const RunHandle& run : std::exchange(running_, {})) run.Stop();
  refresh_.reset();
}

void OrderManagerAnimationController::EnqueueRefresh(bool clearsNewOrders) {
  // A true is kept until the refresh is raised: false, true, false gives one refresh with true.
  refresh_ = clearsNewOrders || refresh_.value_or(false);
}

Routine OrderManagerAnimationController::Run(OrderManagerAnimationController& self) {
  while (true) {
    self.Step();
    co_await NextFrame();
  }
}

void OrderManagerAnimationController::Step() {
  std::erase_if(running_, [](const RunHandle& run) { return !run.IsRunning(); });
  if (running_.empty() && waiting_.empty() && refresh_ && !isTapped_()) {
    // The request is taken out first, so a handler can ask for another refresh.
    OnRefresh.Raise(*std::exchange(refresh_, std::nullopt));
  }
  if (waiting_.empty()) return;
  const Animation next = std::move(waiting_.front());
  waiting_.pop_front();
  running_.push_back(runner_.StartCoroutine(next()));
}
