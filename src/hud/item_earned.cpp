/*
 * Sends a reward to the card of its kind. At most one card comes of it: currency is tried first,
 * then the item, then energy.
 */
#include "hud/item_earned.h"

#include "values/currency_info.h"
#include "values/generic_reward_settings.h"

void IItemEarnedModel::ShowReward(const GenericRewardSettings& reward) {
  if (const auto& currency = reward.currencyReward) {
    ShowCurrencyItem({currency->currencyAmount, currency->currencyType, currency->mapId});
  } else if (reward.itemReward) {
    ShowBoardItem(reward.itemReward->id);
  } else if (reward.energyReward) {
    ShowEnergyItem(*reward.energyReward);
  }
}
