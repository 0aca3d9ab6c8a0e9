#include "quests/quest_rewards_delivery.h"

#include <utility>

#include "quests/quest_manager.h"
#include "ui/priority_trigger_manager.h"

static constexpr double kBetweenItemRewards = 0.25;
static constexpr double kAfterLastReward = 1.25;

void QuestRewardsDeliveryInteractionModel::Initialize() {
  subscriptions_ += quests_.OnQuestRewarded.Subscribe([this](int questId) {
    rewardsQuestId_ = questId;
    queue_.RegisterTrigger(trigger_);
  });
  subscriptions_ +=
      trigger_.OnTriggered.Subscribe([this](PriorityTurn turn) { HandleTurn(std::move(turn)); });
}

void QuestRewardsDeliveryInteractionModel::HandleTurn(PriorityTurn turn) {
  const std::optional<QuestSettings> quest = quests_.TryGetQuestSettings(rewardsQuestId_);
  if (quest) feedback_.Start(Deliver(quest->rewards, std::move(turn)));
}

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
    co_await Seconds(kBetweenItemRewards);
  }
  co_await Seconds(kAfterLastReward);
  isAnimatingFeedbacks_ = false;
  OnFeedbackEnded.Raise();
  turn = {};
}
