#pragma once

#include "analytics/player_wallet_analytics_model.h"
#include "economy/wallets/currency_flow.h"

class IAdEventTracker;
class IAnalytics;
class IAnalyticsManager;
class IEnergyModel;
class ILevelModel;
class IPlaytimeAnalyticsModel;
class IWalletsProvider;

// Also reports the flow to the network of ads.
class CurrencyFlowManagerModel : public ICurrencyFlowManagerModel {
 public:
  CurrencyFlowManagerModel(IWalletsProvider& wallets, IAdEventTracker& tracker)
      : wallets_(wallets), tracker_(tracker) {}
  void Initialize();

 private:
  void Report(CurrencyType type, int change);

  IWalletsProvider& wallets_;
  IAdEventTracker& tracker_;
  Subscriptions subscriptions_;
};

// Adds coins and gems to the sums of the time played, from the first map on.
class PlaytimeWalletListener {
 public:
  PlaytimeWalletListener(IWalletsProvider& wallets, IPlaytimeAnalyticsModel& playtime);

 private:
  void FollowActiveWallets();

  IWalletsProvider& wallets_;
  IPlaytimeAnalyticsModel& playtime_;
  Subscription mapChanges_;
  Subscriptions walletChanges_;
};

class PlayerWalletAnalyticsModel : public IPlayerWalletAnalyticsModel {
 public:
  PlayerWalletAnalyticsModel(IAnalyticsManager& analytics, const IAnalytics& counters,
                             const IEnergyModel& energy, const ILevelModel& level,
                             IWalletsProvider& wallets)
      : analytics_(analytics),
        counters_(counters),
        energy_(energy),
        level_(level),
        wallets_(wallets) {}
  void SendAnalytics() override;

 private:
  IAnalyticsManager& analytics_;
  const IAnalytics& counters_;
  const IEnergyModel& energy_;
  const ILevelModel& level_;
  IWalletsProvider& wallets_;
};
