/*
 * Leads the screen through a delivery: the start blocks input, each step sends one reward off, and
 * the end gives input back. Start and end belong together, since HandleEnded() is what clears
 * block_ and switches the buttons on again.
 */
#include "quests/view/quest_rewards_delivery_controller.h"

#include "board/flights/flight_space.h"
#include "economy/collect_announcer.h"
#include "hud/persistent_ui_model.h"
#include "platform/engine/scene/stage.h"
#include "quests/quest_rewards_delivery.h"
#include "ui/view/fullscreen_raycast_blocker.h"

void QuestRewardsDeliveryUIController::Initialize() {
  subscriptions_ += model_.OnFeedbackStarted.Subscribe([this] { HandleStarted(); });
  subscriptions_ += model_.OnFeedbackRewardStep.Subscribe(
      [this](const GenericRewardSettings& reward) { HandleReward(reward); });
  subscriptions_ += model_.OnFeedbackEnded.Subscribe([this] { HandleEnded(); });
}

void QuestRewardsDeliveryUIController::HandleStarted() {
  block_ = blocker_.Enable(true, "the rewards of a quest fly");
  buttons_.SetAllButtonsInteractableState(false);
  // Must follow the call above, which switches the board off with the rest.
  buttons_.SetBoardInteractableState(true);  // items fly to it: it must not look switched off
}

void QuestRewardsDeliveryUIController::HandleReward(const GenericRewardSettings& reward) {
  // The middle of the screen is converted twice, first to flight space and then to the ground.
  announcer_.Collect(FlightToGround(ScreenToFlight(kScreenSize / 2)), reward, RewardType::Quest);
}

void QuestRewardsDeliveryUIController::HandleEnded() {
  block_ = {};
  buttons_.SetAllButtonsInteractableState(true);
}
