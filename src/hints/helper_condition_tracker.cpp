/*
 * Turns the number of completed orders and quests into a yes or no for a stretch, and announces a
 * reward as a moment to ask again. The answer is worked out afresh on each call.
 */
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
  // Amounts pass from enable up to just before disable: with 3 and 5, counts 3 and 4 pass and 5
  // does not. The other kinds read enable as an id and leave disable unread.
  if (const std::optional<int> count = CompletedCount(window.trackerType)) {
    return *count >= window.enable && !IsTrackerCompleted(window);
  }
  return window.trackerType == HelperConditionType::SpecificOrder
             ? orders_.IsOrderComplete(window.enable)
             : quests_.IsQuestComplete(window.enable);
}

bool HelperConditionTracker::IsTrackerCompleted(const FeatureStateSettings& window) const {
  const std::optional<int> count = CompletedCount(window.trackerType);
  // Without a disable there is no end.
  return count && window.disable && *count >= *window.disable;
}

std::optional<int> HelperConditionTracker::CompletedCount(HelperConditionType type) const {
  switch (type) {
    case HelperConditionType::CompleteOrdersAmount:
      return orders_.CompletedOrderCount();
    case HelperConditionType::CompleteQuestsAmount:
      return quests_.CompletedQuestCount();
    default:
      return {};
  }
}

void LingeringWindow::Update(bool isEnabled, bool applies) {
  // One call cannot both open and end the window, as the first step needs isEnabled and the second
  // its absence. No step leads out of Over.
  if (state_ == State::Waiting && isEnabled) state_ = State::Open;
  if (state_ == State::Open && !isEnabled && !applies) state_ = State::Over;
}
