#pragma once

#include <vector>

#include "base/event.h"
#include "base/fields.h"

class IBoardItemSettingsProvider;
class RewardInventoryModel;

// Items that a save still owes the player.
struct PendingRewardsData {
  std::vector<int> itemIds = {};

  bool operator==(const PendingRewardsData&) const = default;
  static constexpr auto fields = Fields(Field{"itemIds", &PendingRewardsData::itemIds});
};

// Moves them to the reward box of the main board, as soon as it is shown and knows them.
class PendingRewards {
 public:
  PendingRewards(RewardInventoryModel& rewardBox, PendingRewardsData& data,
                 const IBoardItemSettingsProvider& catalog)
      : rewardBox_(rewardBox), data_(data), catalog_(catalog) {}

  void Initialize();
  void InitializeBoard() { HandOver(); }

 private:
  void HandOver();

  RewardInventoryModel& rewardBox_;
  PendingRewardsData& data_;  // of the save
  const IBoardItemSettingsProvider& catalog_;
  Subscription catalogChanges_;
};
