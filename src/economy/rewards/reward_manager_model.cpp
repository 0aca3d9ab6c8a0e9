/*
 * Pays out rewards: each reward is sorted into one kind, and that part goes to the wallets, the
 * level, the energy or the reward queues. GrantRewards and GrantOutcome both hand their rewards to
 * GrantReward, so the choice of what is paid is made in one place. Listeners are told after a
 * reward has gone through, and once more after a whole list. Setbacks take currency away but raise
 * the same event as a single reward.
 */
#include "economy/rewards/reward_manager_model.h"

#include "analytics/economy_events.h"
#include "base/log.h"
#include "economy/energy/energy.h"
#include "economy/level/level.h"
#include "economy/rewards/reward_queues.h"
#include "values/reward_kind.h"

namespace {

// Events give points for the coins of orders and lessons, and for no others.
CurrencyEarnSource EarnSourceOf(RewardSource source) {
  using enum RewardSource;
  // Both kinds of orders become one source, while DailyRewards, for example, becomes Unknown.
  if (source == Orders || source == SpecialOrders) return CurrencyEarnSource::Orders;
  return source == Tutorial ? CurrencyEarnSource::Tutorial : CurrencyEarnSource::Unknown;
}

}  // namespace

void RewardManagerModel::GrantReward(const GenericRewardSettings& reward, bool silent, RewardType,
                                     RewardSource source, std::optional<int> boardId) {
  // One kind is paid even if more parts are set: with 5 coins, an item and 10 energy, KindOf picks
  // the currency and the rest is not granted.
  switch (KindOf(reward)) {
    case RewardKind::Currency:
      GrantCurrency(*reward.currencyReward, silent, source);
      break;
    case RewardKind::Item:
      // The caller's board goes before the reward's own, and board 0 is the last resort: 6 from
      // the caller and 5 in the reward makes 6.
      GrantItems(*reward.itemReward, silent, source, boardId.value_or(reward.boardId.value_or(0)));
      break;
    case RewardKind::Energy:
      energy_.RecoverByReward(reward.energyReward->amount, silent, source);
      break;
    case RewardKind::Experience:
      level_.AddExperience(reward.experienceReward->amount);
      break;
    case RewardKind::LiveOps:
      GrantForEvents(*reward.genericLiveOpsReward);
      break;
    case RewardKind::IAP:  // whoever sells it pays it out
    case RewardKind::Nothing:
      break;
  }
  // Raised for an empty reward too, but not if the grant threw. Whoever heard of the grant may
  // have ended `reward` by now, so don't read it here.
  OnRewardGranted.Raise();
}

// Events count what is theirs when they are told that it was collected.
void RewardManagerModel::GrantForEvents(const GenericLiveOpsRewardsSettings& reward) {
  switch (KindOf(reward)) {
    case LiveOpsRewardKind::CardPack:
      return queues_.QueueCardPack(reward.eventCardPackId);
    case LiveOpsRewardKind::EventPoints:
    case LiveOpsRewardKind::EventLevelUpgrade:
    case LiveOpsRewardKind::EventProgression:
    case LiveOpsRewardKind::Smart:  // has been resolved before
    case LiveOpsRewardKind::Nothing:
      return;
  }
}

void RewardManagerModel::GrantRewards(std::vector<GenericRewardSettings> rewards, bool silent,
                                      RewardType rewardType, RewardSource source,
                                      std::optional<int> boardId) {
  // The list is the method's own copy, so a listener that changes the original can't upset this
  // loop.
  for (const GenericRewardSettings& reward : rewards) {
    try {
      // The try is inside the loop so that one failure costs one reward: it is logged, and the
      // rest are still paid.
      GrantReward(reward, silent, rewardType, source, boardId);
    } catch (...) {
      LogException(std::current_exception(), "granting one of several rewards");
    }
  }
  OnRewardsGranted.Raise();
}

void RewardManagerModel::GrantOutcome(const OutcomeSettings& outcome, bool silent,
                                      RewardType rewardType, RewardSource source,
                                      std::optional<int> boardId) {
  // A reward beats a setback if both are set. With neither, nothing is raised.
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
  // Built once, so that analytics and the wallet work from the same amount.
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
    // Each piece is queued alone: an amount of 2 makes two entries, and 0 or less makes none. A
    // source set on the item beats the grant's. A refused piece is logged and the loop goes on.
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
