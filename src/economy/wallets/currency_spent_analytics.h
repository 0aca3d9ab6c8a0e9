#pragma once

#include "values/currency_type.h"

class IAnalyticsManager;

// Whoever has sold the player something for currency says so here.
class ICurrencySpentAnalytics {
 public:
  virtual ~ICurrencySpentAnalytics() = default;
  virtual void LogPurchase(CurrencySpentSource source, CurrencyType currencyType, int price) = 0;
};

class CurrencySpentAnalytics : public ICurrencySpentAnalytics {
 public:
  explicit CurrencySpentAnalytics(IAnalyticsManager& analytics) : analytics_(analytics) {}
  void LogPurchase(CurrencySpentSource source, CurrencyType currencyType, int price) override;

 private:
  IAnalyticsManager& analytics_;
};
