/*
 * Adds a bonus to orders for as long as an event holds its subscription. Reading the settings
 * sorts their thresholds and checks the tiers; Start then hands the order manager one callback,
 * chosen by the reward type. For a given order the callback picks a threshold through Choose and
 * turns it into energy, a card pack or a chest, or into nothing.
 */
#include "liveops/kinds/order_rewards/order_reward_participation.h"

#include <algorithm>

#include "board/reward_box/reward_inventory_model.h"
#include "economy/rewards/existing_rewards.h"
#include "liveops/kind_rows.h"
#include "toolkit/weighted_random.h"

void LiveOpsInjectedOrderRewardParticipationSettings::OnDeserialized() {
  // Thresholds may come in any order: 200, 50, 100 becomes 50, 100, 200.
  std::ranges::sort(rewardThresholdSettings, {},
                    &LiveOpsInjectedOrderUniqueRewardThresholdSettings::softCurrencyThreshold);
  std::ranges::sort(tierThresholdSettings, {},
                    &LiveOpsInjectedOrderUniqueTierThresholdSettings::softCurrencyThreshold);
  // The tiers matter to chests alone. ChestFor indexes randomTieredRewards without a check of its
  // own, so a bad tier has to be stopped here: with one entry in the list, tier 0 passes and tier
  // 1 throws.
  if (rewardType != InjectedOrderRewardType::RandomTieredRewards) return;
  for (const auto& [threshold, tier] : tierThresholdSettings) {
    const bool hasRewards = tier >= 0 && tier < std::ssize(randomTieredRewards) &&
                            !randomTieredRewards[tier].rewards.empty();
    if (!hasRewards) {
      throw FormatError(fmt::format("Could not find rewards for Tier {}!", tier));
    }
  }
}

void LiveOpsInjectedOrderRewardParticipationModel::Start() {
  // Both faults are logged and the subscription still goes ahead.
  if (!settings_.thresholdSettings) {
    LogLiveOpsFault(
        "LiveOpsInjectedOrderRewardParticipationModel received null ThresholdSettings.");
  } else if (settings_.thresholdSettings->type == OrderRewardThresholdType::Invalid) {
    LogLiveOpsFault(
        "LiveOpsInjectedOrderRewardParticipationModel received invalid threshold type.");
  }
  const int uid = event_.liveOpsId;
  switch (settings_.rewardType) {
    case InjectedOrderRewardType::Energy:
      hold_ = orders_.SubscribeEventBonusRewardConnector(
          uid, [this](const OrderData& order) { return EnergyFor(order); });
      return;
    case InjectedOrderRewardType::RandomTieredRewards:
      hold_ = orders_.SubscribeEventChestRewardConnector(
          uid, [this](const OrderData& order) { return ChestFor(order); });
      return;
    case InjectedOrderRewardType::CardPacks:
      hold_ = orders_.SubscribeCollectionEventRewardConnector(
          uid, [this](const OrderData& order) { return CardPackFor(order); });
      return;
  }
  // Each case above returns, so this is reached only by a value outside the enum.
  throw ArgumentError("there is no such reward for orders");
}

void LiveOpsInjectedOrderRewardParticipationModel::CleanUp() {
  // Card packs are the one kind that leaves something in the reward box; for the others this does
  // nothing.
  if (settings_.rewardType != InjectedOrderRewardType::CardPacks) return;
  rewardBox_.DeleteSource(RewardSource::CardPacks);
  Stop();
}

template <class Threshold>
const Threshold* LiveOpsInjectedOrderRewardParticipationModel::Choose(
    const std::vector<Threshold>& thresholds, const OrderData& order) const {
  // Both threshold types name their limit softCurrencyThreshold, which lets one template serve
  // them. A null result means that the order gets nothing.
  return ChooseTier(thresholds, &Threshold::softCurrencyThreshold, settings_.thresholdSettings,
                    order);
}

std::optional<GenericRewardSettings> LiveOpsInjectedOrderRewardParticipationModel::EnergyFor(
    const OrderData& order) const {
  const auto* chosen = Choose(settings_.rewardThresholdSettings, order);
  if (!chosen) return {};
  return GenericRewardSettings{.energyReward = EnergyRewardSettings{chosen->rewardAmount}};
}

std::optional<GenericRewardSettings> LiveOpsInjectedOrderRewardParticipationModel::CardPackFor(
    const OrderData& order) const {
  const auto* chosen = Choose(settings_.rewardThresholdSettings, order);
  if (!chosen) return {};
  // Here rewardAmount is the id of a pack, not a quantity.
  return GenericRewardSettings{.genericLiveOpsReward = GenericLiveOpsRewardsSettings{
                                   .eventCardPackId = chosen->rewardAmount}};
}

std::optional<OrderChestRewardSettings> LiveOpsInjectedOrderRewardParticipationModel::ChestFor(
    const OrderData& order) const {
  const auto* chosen = Choose(settings_.tierThresholdSettings, order);
  if (!chosen) return {};
  // This is a copy, because the next step removes entries and the settings must stay as they are.
  auto rewards = settings_.randomTieredRewards[chosen->rewardTier].rewards;
  // Rewards that the catalog no longer knows drop out before the draw, and the rest share the odds
  // by weight. Weights 1 and 3 give 1/4 and 3/4; without the second, the first is certain.
  std::erase_if(rewards, [this](const LiveOpsInjectedOrderDeliverableRewardSettings& each) {
    return ExistingRewards({each.reward}, catalog_).empty();
  });
  if (rewards.empty()) return {};
  OrderChestRewardSettings chest = {.tier = chosen->rewardTier};
  chest.chosenReward =
      WeightedRandom(rewards, &LiveOpsInjectedOrderDeliverableRewardSettings::chance, random_)
          .reward;
  // The list of what the chest may hold includes the chosen reward.
  for (const auto& each : rewards) chest.possibleRewards.push_back(each.reward);
  return chest;
}
