#pragma once

class IAdManager;
class IAnalyticsManager;
class ICurrencySpentAnalytics;
class IRewardManagerModel;
class IWalletsProvider;

// Who sells single things needs these; all are found in the scope of the map.
struct SaleCounter {
  SaleCounter(IWalletsProvider& wallets, ICurrencySpentAnalytics& spending,
              IRewardManagerModel& rewards, IAdManager& ads, IAnalyticsManager& analytics)
      : wallets(wallets), spending(spending), rewards(rewards), ads(ads), analytics(analytics) {}

  void HandOut(int itemId) const;  // into the reward box

  IWalletsProvider& wallets;
  ICurrencySpentAnalytics& spending;
  IRewardManagerModel& rewards;
  IAdManager& ads;
  IAnalyticsManager& analytics;
};
