#pragma once

#include "analytics/player_wallet_analytics_model.h"
#include "base/event.h"
#include "values/currency_type.h"

class IAdEventTracker;
class IAnalytics;
class IAnalyticsManager;
class IEnergyModel;
class ILevelModel;
class IPlaytimeAnalyticsModel;
class IWalletsProvider;

// Tells of all coins of this map and all gems that come and go, silently or not, and reports them
// to the network of ads.
class CurrencyFlowManagerModel {
 public:
  CurrencyFlowManagerModel(IWalletsProvider& wallets, IAdEventTracker& tracker)
      : wallets_(wallets), tracker_(tracker) {}
  void Initialize();

  Event<CurrencyType, int> OnCurrencyEarned;
  Event<CurrencyType, int> OnCurrencySpent;  // a positive amount too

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
