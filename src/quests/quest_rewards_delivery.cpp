/*
 * Shows the rewards of a paid quest when the screen is free for them. OnQuestRewarded stores the
 * quest id and registers a trigger; when the queue grants the turn, a routine raises one step for
 * each reward and then gives the turn back. DeliverAtOnce takes the same stored id and skips the
 * queue.
 */
#include "quests/quest_rewards_delivery.h"

#include <utility>

#include "options/game_global_settings.h"
#include "quests/quest_manager.h"
#include "ui/priority_trigger_manager.h"

using Delays = GameGlobalSettings::QuestRewardsDelivery;

void QuestRewardsDeliveryInteractionModel::Initialize() {
  subscriptions_ += quests_.OnQuestRewarded.Subscribe([this](int questId) {
    // Stored before registering, so the id is there whenever the turn comes.
    rewardsQuestId_ = questId;
    queue_.RegisterTrigger(trigger_);
  });
  subscriptions_ +=
      trigger_.OnTriggered.Subscribe([this](PriorityTurn turn) { HandleTurn(std::move(turn)); });
}

void QuestRewardsDeliveryInteractionModel::DeliverAtOnce() {
  const std::optional<QuestSettings> quest = TakeQuest();
  if (!quest) return;
  for (const GenericRewardSettings& reward : quest->rewards) OnFeedbackRewardStep.Raise(reward);
}

void QuestRewardsDeliveryInteractionModel::HandleTurn(PriorityTurn turn) {
  const std::optional<QuestSettings> quest = TakeQuest();
  // If DeliverAtOnce was quicker there is no quest left, and the turn ends with this function.
  if (quest) feedback_.Start(Deliver(quest->rewards, std::move(turn)));
}

std::optional<QuestSettings> QuestRewardsDeliveryInteractionModel::TakeQuest() {
  // Taking the id leaves -1, so the same rewards are not told twice.
  return quests_.TryGetQuestSettings(std::exchange(rewardsQuestId_, -1));
}

// The list is taken by value because the routine outlives the quest in HandleTurn.
Routine QuestRewardsDeliveryInteractionModel::Deliver(std::vector<GenericRewardSettings> rewards,
                                                      PriorityTurn turn) {
  isAnimatingFeedbacks_ = true;
  OnFeedbackStarted.Raise();
  for (const GenericRewardSettings& reward : rewards) {
    if (!reward.itemReward) OnFeedbackRewardStep.Raise(reward);
  }
  for (const GenericRewardSettings& reward : rewards) {
    if (!reward.itemReward) continue;
    OnFeedbackRewardStep.Raise(reward);
    co_await Seconds(Delays::ITEM_REWARDS_DELAY);
  }
  co_await Seconds(Delays::MINIMUM_ENDING_DELAY);
  isAnimatingFeedbacks_ = false;
  OnFeedbackEnded.Raise();
  // Held through both delays and OnFeedbackEnded, so that nothing else in the queue cuts in.
  turn = {};
}
