#pragma once

#include <string>
#include <vector>

#include "economy/view/reward_rows/reward_utils.h"
#include "ui/view/reward_entry_view.h"

// A list of rewards: one row for each, made from a template when it is first needed.
class RewardsController {
 public:
  RewardsController(const RewardUtils& utils, Object& container, std::string rowTemplate)
      : utils_(utils), container_(container), rowTemplate_(std::move(rowTemplate)) {}

  void Show(const std::vector<GenericRewardSettings>& all, const RewardRowStyle& style = {});
  void SetInfoButtonActive(bool isActive);

  Event<int> OnInfoClick;  // the item

 private:
  void AddRow();

  const RewardUtils& utils_;
  Ref<Object> container_;
  std::string rowTemplate_;
  std::vector<Ref<RewardEntryView>> rows_;
  Subscriptions subscriptions_;
};
