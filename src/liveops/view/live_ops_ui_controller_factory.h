#pragma once

#include <memory>

#include "base/scope.h"
#include "liveops/view/live_ops_ui_controller.h"

// What the player sees of one event. A closed window fades away, so it may outlive the rest.
struct LiveOpsEventUI {
  explicit LiveOpsEventUI(LazyWrapper<Ref<LiveOpsUIView>> lazyWindow)
      : window(std::move(lazyWindow)) {}
  ~LiveOpsEventUI();

  LazyWrapper<Ref<LiveOpsUIView>> window;
  std::shared_ptr<LiveOpsUIController> controller;
};

// Each event has a scope of its own for its window, states and badges.
class LiveOpsUIControllerFactory {
 public:
  explicit LiveOpsUIControllerFactory(Scope& screens) : screens_(screens) {}

  std::unique_ptr<LiveOpsEventUI> Create(LiveOpsModel& event) const;

 private:
  Scope& screens_;
};
