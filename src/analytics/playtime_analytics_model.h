/*
 * Declares a collector that is fed while the game runs and emptied by SendAnalytics. Most values
 * last from one report to the next, but the lifetime seconds live in the save's record and the
 * order count in the object. The record and the manager are held by reference and must outlive the
 * model.
 */
#pragma once

#include "base/date_time.h"

class IAnalyticsManager;
enum class CurrencyType : int;
struct PlaytimeAnalyticsData;

// Counts what happens while the player plays, and reports it when he pauses.
class IPlaytimeAnalyticsModel {
 public:
  virtual ~IPlaytimeAnalyticsModel() = default;
  virtual void UpdatePlaytime(int seconds) = 0;
  virtual void UpdateCurrency(CurrencyType type, int change) = 0;  // negative: spent
  virtual void UpdateEnergyEarned(int amount) = 0;
  virtual void UpdateEnergySpent(int amount) = 0;
  virtual void RegisterOrderCompleted() = 0;
  // The three arguments are passed on to the play-time event as they are; the model does not keep
  // them.
  virtual void SendAnalytics(DateTime firstOpen, int totalAdsWatched, int totalIapPurchases) = 0;
};

class PlaytimeAnalyticsModel : public IPlaytimeAnalyticsModel {
 public:
  PlaytimeAnalyticsModel(PlaytimeAnalyticsData& data, IAnalyticsManager& analyticsManager)
      : data_(data), analyticsManager_(analyticsManager) {}

  void UpdatePlaytime(int seconds) override;
  void UpdateCurrency(CurrencyType type, int change) override;
  // Earned and spent energy have methods of their own, so the caller picks the side and passes a
  // plain amount, not a signed change as for currency.
  void UpdateEnergyEarned(int amount) override { AddTo(mainCurrencies_.energyEarned, amount); }
  void UpdateEnergySpent(int amount) override { AddTo(mainCurrencies_.energySpent, amount); }
  void RegisterOrderCompleted() override { ++ordersCompletedMain_; }
  void SendAnalytics(DateTime firstOpen, int totalAdsWatched, int totalIapPurchases) override;

 private:
  // One struct for all the sums, so that a report can reset them together by swapping in an empty
  // one.
  struct CurrenciesData {
    int scEarned = 0;
    int hcEarned = 0;
    int energyEarned = 0;
    int scSpent = 0;
    int hcSpent = 0;
    int energySpent = 0;
  };

  static void AddTo(int& sum, int amount);

  PlaytimeAnalyticsData& data_;  // of the save
  IAnalyticsManager& analyticsManager_;
  CurrenciesData mainCurrencies_;      // since the last report
  long long currentMainPlaytime_ = 0;  // seconds since the last report
  // Not reset by SendAnalytics, so each report repeats the orders of earlier ones: 2 orders, then
  // 1 more, are sent as 2 and then 3.
  int ordersCompletedMain_ = 0;        // since the game was loaded
};
