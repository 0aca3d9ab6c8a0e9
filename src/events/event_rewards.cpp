/*
 * Sums rewards under text keys, so that two rewards of item 102000, with amounts 1 and 2, give one
 * entry of 3.
 */
#include "events/event_rewards.h"

OrderedMap<std::string, int> CreateRewardDictionary(
    const std::vector<GenericRewardSettings>& rewards) {
  OrderedMap<std::string, int> amounts;
  for (const GenericRewardSettings& reward : rewards) {
    if (const auto& item = reward.itemReward) amounts[std::to_string(item->id)] += item->amount;
    if (const auto& currency = reward.currencyReward) {
      // Whatever is not Soft counts as HC.
      amounts[currency->currencyType == CurrencyType::Soft ? "SC" : "HC"] +=
          currency->currencyAmount;
    }
    if (const auto& energy = reward.energyReward) amounts["Energy"] += energy->amount;
  }
  return amounts;
}
