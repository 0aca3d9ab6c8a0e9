/*
 * Works out whether a hint for a button is due. The first three ask the game's state afresh at
 * each Evaluate. The one for super charge instead keeps a window and a flag up to date through
 * events, and its Evaluate reads only these.
 */
#include "hints/button_hints.h"

#include "board/board.h"
#include "board/cells/empty_entry_finder.h"
#include "board/reward_box/reward_inventory_model.h"
#include "board_screen/super_charge/super_charge_ui_model.h"
#include "economy/super_charge/super_charge.h"
#include "quests/quest_manager.h"

std::optional<Hint> OpenBoardIndicatorModel::Evaluate() {
  return HintIf(conditions_.IsHelperEnabled(&HelperIndicatorSettings::boardButton) &&
                !board_.IsOpen());
}

std::optional<Hint> QuestIndicatorModel::Evaluate() {
  return HintIf(conditions_.IsHelperEnabled(&HelperIndicatorSettings::questDelivery) &&
                quests_.IsCurrentQuestRewardAvailable());
}

std::optional<Hint> RewardItemIndicatorModel::Evaluate() {
  return HintIf(conditions_.IsHelperEnabled(&HelperIndicatorSettings::itemReward) &&
                rewardBox_.HasItems() && finder_.HasAvailableEntry());
}

SuperChargeHelperModel::SuperChargeHelperModel(const HelperConditionTracker& conditions,
                                               const SuperChargeUIModel& button)
    : conditions_(conditions), button_(button) {
  // Takes any arguments and ignores them, so it fits events of different kinds.
  const auto update = [this](const auto&...) { Update(); };
  subscriptions_ += conditions.OnConditionReevaluated.Subscribe(update);
  subscriptions_ += button.OnLevelEnabled.Subscribe(update);
  subscriptions_ += button.SuperCharge().OnLevelChanged.Subscribe(update);
  // Sets the starting state, without waiting for a first event.
  Update();
}

void SuperChargeHelperModel::Update() {
  // Kept beside the window because the hint needs both: it goes as soon as nothing is new.
  isNew_ = button_.AnyLevelUnlocked();
  window_.Update(conditions_.IsHelperEnabled(&HelperIndicatorSettings::superCharge), isNew_);
}
