#include "hints/helper_condition_tracker.h"

#include "orders/order_manager_model.h"
#include "progress/quest_progress.h"

HelperConditionTracker::HelperConditionTracker(const ISettings<HelperIndicatorSettings>& settings,
                                               const IOrderManagerModel& orders,
                                               const IQuestProgress& quests)
    : settings_(settings), orders_(orders), quests_(quests) {
  const auto reevaluate = [this](const auto&...) { OnConditionReevaluated.Raise(); };
  subscriptions_ += orders.OnOrderRewarded.Subscribe(reevaluate);
  subscriptions_ += quests.OnQuestRewarded.Subscribe(reevaluate);
}

bool HelperConditionTracker::IsHelperEnabled(const FeatureStateSettings& window) const {
  const auto holds = [&window](int count) {
    return count >= window.enable && (!window.disable || count < *window.disable);
  };
  switch (window.trackerType) {
    case HelperConditionType::CompleteOrdersAmount:
      return holds(orders_.CompletedOrderCount());
    case HelperConditionType::CompleteQuestsAmount:
      return holds(quests_.CompletedQuestCount());
    case HelperConditionType::SpecificOrder:
      return orders_.IsOrderComplete(window.enable);
    case HelperConditionType::SpecificQuest:
      return quests_.IsQuestComplete(window.enable);
  }
  return false;
}

void LingeringWindow::Update(bool isEnabled, bool applies) {
  if (state_ == State::Waiting && isEnabled) state_ = State::Open;
  if (state_ == State::Open && !isEnabled && !applies) state_ = State::Over;
}
