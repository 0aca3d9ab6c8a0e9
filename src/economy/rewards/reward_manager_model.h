/*
 * Declares the reward manager that other code can use through IRewardManagerModel. The public
 * methods choose what is paid or taken, and the private ones carry out one part each with the
 * services passed to the constructor. It holds nothing but references to these, so amounts and
 * queues live elsewhere.
 */
#pragma once

#include "economy/rewards/reward_manager.h"

class IAnalyticsManager;
class IEnergyModel;
class ILevelModel;
class IRewardQueues;
class IWalletsProvider;

class RewardManagerModel : public IRewardManagerModel {
 public:
  RewardManagerModel(IWalletsProvider& wallets, ILevelModel& level, IEnergyModel& energy,
                     IRewardQueues& queues, IAnalyticsManager& analytics)
      : wallets_(wallets), level_(level), energy_(energy), queues_(queues), analytics_(analytics) {}

  // Default arguments follow the static type: a call through the interface takes the interface's
  // default for `boardId`, not this one, so the two have to agree.
  void GrantReward(const GenericRewardSettings& reward, bool silent, RewardType rewardType,
                   RewardSource source, std::optional<int> boardId = {}) override;
  void GrantRewards(std::vector<GenericRewardSettings> rewards, bool silent, RewardType rewardType,
                    RewardSource source, std::optional<int> boardId = {}) override;
  void GrantOutcome(const OutcomeSettings& outcome, bool silent, RewardType rewardType,
                    RewardSource source, std::optional<int> boardId = {}) override;
  void GrantSetback(const GenericSetbackSettings& setback, bool silent, RewardType rewardType,
                    RewardSource source, std::optional<int> boardId = {}) override;
  int GetRewardInventoryCount(int boardId) const override;

 private:
  // These take copies: whoever hears of a grant may end what held the reward.
  void GrantCurrency(CurrencyRewardSettings currency, bool silent, RewardSource source);
  void GrantItems(ItemRewardSettings items, bool silent, RewardSource source, int boardId);
  // A reference is enough here: the reward is read before anything is passed on, and not after.
  void GrantForEvents(const GenericLiveOpsRewardsSettings& reward);
  void TakeCurrency(CurrencyRewardSettings currency, bool silent, RewardSource source);

  // None of these are owned, so each has to outlive the manager.
  IWalletsProvider& wallets_;
  ILevelModel& level_;
  IEnergyModel& energy_;
  IRewardQueues& queues_;
  IAnalyticsManager& analytics_;
};
