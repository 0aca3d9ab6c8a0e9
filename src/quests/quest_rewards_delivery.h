#pragma once

#include <optional>
#include <vector>

#include "base/coroutine_runner.h"
#include "ui/priority_trigger.h"
#include "values/generic_reward_settings.h"

class IPriorityTriggerManager;
class IQuestManagerModel;
struct QuestSettings;

// The rewards of a quest are the player's as soon as he has paid. When its turn on the screen has
// come, this tells them one by one, so that they are seen to arrive.
class QuestRewardsDeliveryInteractionModel {
 public:
  QuestRewardsDeliveryInteractionModel(const IQuestManagerModel& quests,
                                       IPriorityTriggerManager& queue, ICoroutineRunner& runner)
      : quests_(quests), queue_(queue), feedback_(runner) {}

  void Initialize();
  void DeliverAtOnce();  // for whoever is about to keep the screen for minutes
  bool IsAnimatingFeedbacks() const { return isAnimatingFeedbacks_; }

  Event<> OnFeedbackStarted;
  Event<GenericRewardSettings> OnFeedbackRewardStep;
  Event<> OnFeedbackEnded;

 private:
  void HandleTurn(PriorityTurn turn);
  std::optional<QuestSettings> TakeQuest();
  Routine Deliver(std::vector<GenericRewardSettings> rewards, PriorityTurn turn);

  const IQuestManagerModel& quests_;
  IPriorityTriggerManager& queue_;
  PriorityTrigger trigger_{PriorityTriggerType::RewardsFeedback};
  int rewardsQuestId_ = -1;  // the one that was paid last, until its rewards have been told
  bool isAnimatingFeedbacks_ = false;
  UniqueCoroutine feedback_;
  Subscriptions subscriptions_;
};
