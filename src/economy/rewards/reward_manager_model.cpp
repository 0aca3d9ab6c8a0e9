#include "economy/rewards/reward_manager_model.h"

#include "analytics/economy_events.h"
#include "base/log.h"
#include "economy/energy/energy.h"
#include "economy/level/level.h"
#include "economy/rewards/reward_queues.h"

namespace {

// Events give points for the coins of orders and lessons, and for no others.
CurrencyEarnSource EarnSourceOf(RewardSource source) {
  using enum RewardSource;
  if (source == Orders || source == SpecialOrders) return CurrencyEarnSource::Orders;
  return source == Tutorial ? CurrencyEarnSource::Tutorial : CurrencyEarnSource::Unknown;
}

}  // namespace

void RewardManagerModel::GrantReward(const GenericRewardSettings& reward, bool silent, RewardType,
                                     RewardSource source, std::optional<int> boardId) {
  if (reward.currencyReward) {
    GrantCurrency(*reward.currencyReward, silent, source);
  } else if (reward.itemReward) {
    GrantItems(*reward.itemReward, silent, source, boardId.value_or(reward.boardId.value_or(0)));
  } else if (reward.energyReward) {
    energy_.RecoverByReward(reward.energyReward->amount, silent, source);
  } else if (reward.experienceReward) {
    level_.AddExperience(reward.experienceReward->amount);
  } else if (reward.genericLiveOpsReward && reward.genericLiveOpsReward->eventCardPackId != 0) {
    queues_.QueueCardPack(reward.genericLiveOpsReward->eventCardPackId);
  }
  OnRewardGranted.Raise();
}

void RewardManagerModel::GrantRewards(std::vector<GenericRewardSettings> rewards, bool silent,
                                      RewardType rewardType, RewardSource source,
                                      std::optional<int> boardId) {
  for (const GenericRewardSettings& reward : rewards) {
    GrantReward(reward, silent, rewardType, source, boardId);
  }
  OnRewardsGranted.Raise();
}

void RewardManagerModel::GrantOutcome(const OutcomeSettings& outcome, bool silent,
                                      RewardType rewardType, RewardSource source,
                                      std::optional<int> boardId) {
  if (outcome.reward) {
    GrantReward(*outcome.reward, silent, rewardType, source, boardId);
  } else if (outcome.setback) {
    GrantSetback(*outcome.setback, silent, rewardType, source, boardId);
  }
}

void RewardManagerModel::GrantSetback(const GenericSetbackSettings& setback, bool silent,
                                      RewardType, RewardSource source, std::optional<int>) {
  if (setback.currencySetback) TakeCurrency(*setback.currencySetback, silent, source);
  OnRewardGranted.Raise();
}

int RewardManagerModel::GetRewardInventoryCount(int boardId) const {
  return queues_.CountOnBoard(boardId);
}

void RewardManagerModel::GrantCurrency(CurrencyRewardSettings currency, bool silent,
                                       RewardSource source) {
  const AbsoluteCurrency amount(wallets_, currency);
  EconomyEvents::CurrencyObtained(analytics_, amount.Type(), amount.Value(), source);
  if (silent) {
    amount.EarnSilent(EarnSourceOf(source));
  } else {
    amount.Earn(EarnSourceOf(source));
  }
}

void RewardManagerModel::GrantItems(ItemRewardSettings items, bool silent, RewardSource source,
                                    int boardId) {
  for (int i = 0; i < items.amount; ++i) {
    if (queues_.QueueItem(boardId, items.id, silent, items.source.value_or(source))) continue;
    LogError("Tried to reward an item with id {} that doesn't exist. ", items.id);
  }
}

void RewardManagerModel::TakeCurrency(CurrencyRewardSettings currency, bool silent,
                                      RewardSource source) {
  const AbsoluteCurrency amount(wallets_, currency);
  EconomyEvents::CurrencyRemoved(analytics_, amount.Type(), amount.Value(), source);
  (void)(silent ? amount.SpendSilent() : amount.Spend());
}
