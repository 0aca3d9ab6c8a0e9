#include "quests/view/quest_rewards_delivery_controller.h"

#include <algorithm>

#include "board/flights/flight_space.h"
#include "economy/collect_announcer.h"
#include "hud/persistent_ui_model.h"
#include "map/view/acts/act_container_view.h"
#include "map/view/map_view.h"
#include "platform/engine/scene/stage.h"
#include "quests/quest_manager.h"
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
  buttons_.SetBoardInteractableState(true);  // items fly to it: it must not look switched off
}

void QuestRewardsDeliveryUIController::HandleReward(const GenericRewardSettings& reward) {
  announcer_.Collect(FlightToGround(ScreenToFlight(Origin())), reward, RewardType::Quest);
}

// One that the camera has left behind still shows the direction.
Vec2 QuestRewardsDeliveryUIController::Origin() const {
  constexpr Vec2 kMargin = {120, 240};
  const std::optional<int> quest = quests_.LastCompletedQuestId();
  const ActContainerView* act = quest ? map_.FindQuestAct(*quest) : nullptr;
  if (!act) return kScreenSize / 2;
  const Vec2 place = act->QuestIndicatorPivot().WorldCenter();
  const Vec2 end = kScreenSize - kMargin;
  return {std::clamp(place.x, kMargin.x, end.x), std::clamp(place.y, kMargin.y, end.y)};
}

void QuestRewardsDeliveryUIController::HandleEnded() {
  block_ = {};
  buttons_.SetAllButtonsInteractableState(true);
}
