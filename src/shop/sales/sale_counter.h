#pragma once

class IAdManager;
class IAnalyticsManager;
class IBoardItemSettingsProvider;
class ICurrencySpentAnalytics;
class IRewardManagerModel;
class IWalletsProvider;

// Who sells single things needs these; all are found in the scope of the map.
struct SaleCounter {
  SaleCounter(IWalletsProvider& wallets, ICurrencySpentAnalytics& spending,
              IRewardManagerModel& rewards, IAdManager& ads, IAnalyticsManager& analytics,
              const IBoardItemSettingsProvider& catalog)
      : wallets(wallets),
        spending(spending),
        rewards(rewards),
        ads(ads),
        analytics(analytics),
        catalog(catalog) {}

  bool CanHandOut(int itemId) const;  // else the game does not have it, which is logged
  void HandOut(int itemId) const;     // into the reward box

  IWalletsProvider& wallets;
  ICurrencySpentAnalytics& spending;
  IRewardManagerModel& rewards;
  IAdManager& ads;
  IAnalyticsManager& analytics;
  const IBoardItemSettingsProvider& catalog;
};
