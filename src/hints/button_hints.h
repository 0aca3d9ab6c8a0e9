#pragma once

#include "base/event.h"
#include "hints/helper_condition_tracker.h"
#include "hints/helper_model.h"

class EmptyEntryFinder;
class IBoardModel;
class IQuestManagerModel;
class RewardInventoryModel;
class SuperChargeUIModel;

// The hints that point at a button.

class OpenBoardIndicatorModel final : public IHelperModel {
 public:
  OpenBoardIndicatorModel(const HelperConditionTracker& conditions, const IBoardModel& board)
      : conditions_(conditions), board_(board) {}
  std::optional<Hint> Evaluate() override;

 private:
  const HelperConditionTracker& conditions_;
  const IBoardModel& board_;
};

// A quest can be paid.
class QuestIndicatorModel final : public IHelperModel {
 public:
  QuestIndicatorModel(const HelperConditionTracker& conditions, const IQuestManagerModel& quests)
      : conditions_(conditions), quests_(quests) {}
  std::optional<Hint> Evaluate() override;

 private:
  const HelperConditionTracker& conditions_;
  const IQuestManagerModel& quests_;
};

// Something waits in the reward box, and there is room for it.
class RewardItemIndicatorModel final : public IHelperModel {
 public:
  RewardItemIndicatorModel(const HelperConditionTracker& conditions,
                           const RewardInventoryModel& rewardBox, const EmptyEntryFinder& finder)
      : conditions_(conditions), rewardBox_(rewardBox), finder_(finder) {}
  std::optional<Hint> Evaluate() override;

 private:
  const HelperConditionTracker& conditions_;
  const RewardInventoryModel& rewardBox_;
  const EmptyEntryFinder& finder_;
};

// A level of Elbow grease is new, and the player has not tried the button since.
class SuperChargeHelperModel final : public IHelperModel {
 public:
  SuperChargeHelperModel(const HelperConditionTracker& conditions,
                         const SuperChargeUIModel& button);
  std::optional<Hint> Evaluate() override { return HintIf(window_.IsOpen() && isNew_); }

 private:
  void Update();

  const HelperConditionTracker& conditions_;
  const SuperChargeUIModel& button_;
  LingeringWindow window_;
  bool isNew_ = false;
  Subscriptions subscriptions_;
};
