#pragma once

#include <deque>
#include <functional>
#include <optional>
#include <utility>
#include <vector>

#include "base/coroutine_runner.h"

// Keeps changes of the strip out of its cards' animations. Those start one a frame and run side by
// side; when none is running and no finger taps on, the strip may be refreshed.
class OrderManagerAnimationController {
 public:
  using Animation = std::function<Routine()>;

  OrderManagerAnimationController(ICoroutineRunner& runner, std::function<bool()> isTapped)
      : runner_(runner), isTapped_(std::move(isTapped)), main_(runner) {}
  ~OrderManagerAnimationController() { Disable(); }

  void Enable() { main_.Start(Run(*this)); }
  void Disable();  // stops what runs, and forgets what waits

  void EnqueueAnimation(Animation animation) { waiting_.push_back(std::move(animation)); }
  // One waits at most, however fast the player merges.
  void EnqueueRefresh(bool clearsNewOrders);

  Event<bool> OnRefresh;  // whether any that it stands for clears the new orders

 private:
  static Routine Run(OrderManagerAnimationController& self);
  void Step();

  ICoroutineRunner& runner_;
  const std::function<bool()> isTapped_;
  std::deque<Animation> waiting_;
  std::vector<RunHandle> running_;
  std::optional<bool> refresh_;
  UniqueCoroutine main_;
};
