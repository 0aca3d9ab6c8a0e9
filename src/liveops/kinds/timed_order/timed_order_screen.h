/*
 * Asks to be closed the moment it is enabled, and names void as its view type because it has no
 * view to show.
 */
#pragma once

#include "liveops/kinds/timed_order/limited_time_order_interaction.h"
#include "liveops/view/state.h"

// There is none: the order has its card.
class LiveOpsLimitedTimeOrderInteractionController : public LiveOpsInteractionController {
 public:
  std::type_index GetViewType() const override { return typeid(void); }
  void SetViewParent(Object&) override {}

 protected:
  void OnEnable() override { RaiseOnClose(); }
  void OnDisable() override {}
};
