/*
 * Declares the controller that ties the reward box to the model of waiting rewards, on the main
 * board or in the view of an event.
 */
#pragma once

#include "hud/view/reward_inventory_view.h"
#include "ui/delayed_value_changer_controller.h"

class BoardItemDatabase;
class BottomBarView;
class RewardInventoryModel;
struct CardPackDatabase;
struct CollectibleArrivals;

// The reward box shows a new item when it has landed there.
class RewardInventoryController {
 public:
  RewardInventoryController(RewardInventoryModel& model, BottomBarView& bar,
                            const CollectibleArrivals& arrivals, const BoardItemDatabase& pictures,
                            const CardPackDatabase& packs);

  void Enable();
  // Only stops listening: the view stays as it is and stored refreshes are kept.
  void Disable() { subscriptions_.Drop(); }
  void ImmediateUpdate() { pendingRefreshes_.UpdateAll(); }
  void ChangeRewardInventory(Ref<RewardInventoryView> eventView);  // none: that of the main board

 private:
  void HandleMovementFinished(int category);
  void SyncView();

  RewardInventoryModel& model_;
  const CollectibleArrivals& arrivals_;
  const BoardItemDatabase& pictures_;
  const CardPackDatabase& packs_;
  Ref<Object> shelf_;
  Ref<RewardInventoryView> mainView_;
  // The one in use, either mainView_ or that of an event.
  Ref<RewardInventoryView> view_;
  // The stored id is not used: each release redraws from the model, so it does not matter which
  // item has landed first.
  DelayedValueChangerController pendingRefreshes_{[this](int) { SyncView(); }};
  Subscriptions subscriptions_;
};
