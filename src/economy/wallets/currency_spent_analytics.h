#pragma once

#include "values/currency_type.h"

class AbsoluteCurrency;
class IAnalyticsManager;

// The till: whatever the player buys with currency is paid here, and reported.
class ICurrencySpentAnalytics {
 public:
  virtual ~ICurrencySpentAnalytics() = default;

  // False: too little, nothing changed; the wallet has told what is missing. Ask everything else
  // before, for what was paid has to be handed out.
  [[nodiscard]] bool SpendOn(CurrencySpentSource source, const AbsoluteCurrency& price);

  virtual void LogPurchase(CurrencySpentSource source, CurrencyType currencyType, int price) = 0;
};

class CurrencySpentAnalytics : public ICurrencySpentAnalytics {
 public:
  explicit CurrencySpentAnalytics(IAnalyticsManager& analytics) : analytics_(analytics) {}
  void LogPurchase(CurrencySpentSource source, CurrencyType currencyType, int price) override;

 private:
  IAnalyticsManager& analytics_;
};
