/*
 * Filters out rewards that the game cannot hand out. IsExistingReward decides by the kind of the
 * reward: items are looked up in the catalog, and currencies go on to CanBeGiven.
 */
#include "economy/rewards/existing_rewards.h"

#include "base/json.h"
#include "base/log.h"
#include "catalog/board_item_settings_provider.h"
#include "values/reward_kind.h"

bool CanBeGiven(const CurrencyRewardSettings& currency) {
  if (currency.currencyType == CurrencyType::Hard) return true;
  // Settings may carry a number that belongs to no map, so the id must also have a name.
  const bool hasMap = currency.mapId != MapId::Invalid && !NameOf(currency.mapId).empty();
  return currency.currencyType == CurrencyType::Soft && hasMap;
}

bool IsExistingReward(const GenericRewardSettings& reward,
                      const IBoardItemSettingsProvider& catalog) {
  switch (KindOf(reward)) {
    case RewardKind::Item:
      // An item without a board is looked up on board 0.
      return catalog.GetItemsFromBoardId(reward.boardId.value_or(0))
          .Contains(reward.itemReward->id);
    case RewardKind::LiveOps:
      return KindOf(*reward.genericLiveOpsReward) != LiveOpsRewardKind::Nothing;
    case RewardKind::Nothing:
      return false;
    case RewardKind::Currency:
      return CanBeGiven(*reward.currencyReward);
    case RewardKind::Energy:
    case RewardKind::Experience:
    case RewardKind::IAP:
      return true;
  }
}

std::vector<GenericRewardSettings> ExistingRewards(std::vector<GenericRewardSettings> rewards,
                                                   const IBoardItemSettingsProvider& catalog) {
  // True removes the reward. The others keep their order, and the list is the function's own copy,
  // so a caller who did not move it in keeps the full one.
  std::erase_if(rewards, [&](const GenericRewardSettings& reward) {
    if (IsExistingReward(reward, catalog)) return false;
    LogError("The game has no such reward: {}", ToJson(reward));
    return true;
  });
  return rewards;
}
