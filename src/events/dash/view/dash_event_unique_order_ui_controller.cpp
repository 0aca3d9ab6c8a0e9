/*
 * Keeps one card in the strip of orders in step with the current reward. Model and smart reward
 * events lead to SyncView, which makes the card the first time there is a reward, hides it when
 * there is none and otherwise refills it. In between, the time step event rewrites only the timer.
 * Clicks go back to the model, and earned items are passed on for display.
 */
#include "events/dash/view/dash_event_unique_order_ui_controller.h"

#include <fmt/format.h>

#include "board_screen/event_boards/board_event_widgets.h"
#include "catalog/board_item_database.h"
#include "economy/rewards/reward_sprites.h"
#include "economy/smart_rewards/smart_connector_model.h"
#include "events/dash/view/dash_event_views.h"
#include "hud/view/feedback/multiple_earned_item.h"
#include "orders/view/order_manager_view.h"
#include "platform/engine/scene/templates.h"
#include "toolkit/time_formatter.h"

void DashEventUniqueOrderUIController::Initialize() {
  const auto sync = [this] { SyncView(); };
  subscriptions_ += model_.OnEventInstanceUpdated.Subscribe(sync);
  subscriptions_ += model_.OnEventStatusUpdated.Subscribe([this](EventStatus) { SyncView(); });
  subscriptions_ += model_.OnClaimableRewardsUpdated.Subscribe(sync);
  subscriptions_ += model_.OnFeatureUnlockChanged.Subscribe(sync);
  subscriptions_ += smartRewards_.OnConnectorSubscribed.Subscribe(sync);
  subscriptions_ += smartRewards_.OnConnectorUnsubscribed.Subscribe(sync);
  subscriptions_ += model_.OnEventTimeStepUpdated.Subscribe([this] {
    if (model_.CurrentReward() && view_) UpdateTimer();
  });
  subscriptions_ += model_.OnDisplayEarnedItem.Subscribe(
      [this](const std::vector<GenericRewardSettings>& rewards) {
        earnedItems_.Enable(rewards, RewardType::Event);
      });
  // Draws the state that was there before the subscriptions, without waiting for an event.
  SyncView();
}

void DashEventUniqueOrderUIController::SyncView() {
  const EventRewardSettings* reward = model_.CurrentReward();
  // Made once and then only hidden or shown, so the click handlers are subscribed a single time.
  if (reward && !view_) SetupView();
  if (view_) view_->GetObject().SetActive(reward != nullptr);
  if (reward) SyncReward(*reward);
}

void DashEventUniqueOrderUIController::SetupView() {
  view_ = templates_.Create<DashEventUniqueOrderView>("Clover/DashEventUniqueOrderView",
                                                      strip_.BadgesContainer());
  view_->GetObject().SetSiblingIndex(0);
  widgets_.dashOrder = view_->ParticlePivot();
  subscriptions_ += view_->itemButton->OnClick.Subscribe([this] { model_.DashOrderInteract(); });
  subscriptions_ += view_->completeButton->OnClick.Subscribe([this] {
    // The show clip plays only when the model reports that the reward was taken.
    if (model_.TakeCurrentReward()) view_->PlayShow();
  });
}

void DashEventUniqueOrderUIController::SyncReward(const EventRewardSettings& reward) {
  view_->itemIcon->SetSprite(pictures_.GetById(model_.CollectibleId()));
  // A current reward must come with track data, which is dereferenced here.
  const TrackEventData& weekend = *model_.TrackData();
  const auto rewards = model_.ResolveRewards(weekend, EventRewardClaimType::CommonReward, reward);
  // Icon and number show the first reward alone; an empty list gives no picture and no text, and a
  // quantity of 3 reads +3.
  const int quantity = rewards.empty() ? 0 : rewards[0].GetRewardQuantityOrDefault();
  view_->rewardIcon->SetSprite(rewards.empty() ? "" : rewardPictures_.GetRewardSprite(rewards[0]));
  view_->rewardText->SetText(quantity >= 1 ? fmt::format("+{}", quantity) : "");

  const EventRewardProgress progress = weekend.ProgressOf(reward.id);
  view_->requirementText->SetText(
      fmt::format("{}/{}", progress.acquiredPoints, progress.requiredPoints));
  view_->SetReady(model_.CanTakeCurrentReward());
  UpdateTimer();
}

void DashEventUniqueOrderUIController::UpdateTimer() {
  view_->descriptionText->SetText(times_.Format(model_.TimeLeft()));
}
