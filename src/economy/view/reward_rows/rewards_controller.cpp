/*
 * Shows a list of rewards in rows that are kept and reused. Show filters the list, adds the rows
 * that are missing, clears the info buttons and then fills the rows in order; clicks on any row
 * come out through OnInfoClick.
 */
#include "economy/view/reward_rows/rewards_controller.h"

#include "platform/engine/scene/templates.h"

void RewardsController::Show(const std::vector<GenericRewardSettings>& all,
                             const RewardRowStyle& style) {
  const std::vector<GenericRewardSettings> rewards = utils_.Existing(all);
  while (rows_.size() < rewards.size()) AddRow();
  SetInfoButtonActive(false);  // a row of coins would keep that of the item before it
  for (size_t i = 0; i < rows_.size(); ++i) {
    // After five rewards, a list of two fills rows 0 and 1 and hides rows 2 to 4.
    rows_[i]->SetActive(i < rewards.size());
    if (i < rewards.size()) utils_.SetupReward(rewards[i], *rows_[i], style);
  }
}

void RewardsController::SetInfoButtonActive(bool isActive) {
  for (const Ref<RewardEntryView>& row : rows_) row->SetInfoButtonActive(isActive);
}

void RewardsController::AddRow() {
  auto& row =
      container_->GetScope().Get<Templates>().Create<RewardEntryView>(rowTemplate_, *container_);
  rows_.emplace_back(row);
  subscriptions_ += row.OnInfoClick.Subscribe([this](int itemId) { OnInfoClick.Raise(itemId); });
}
