#pragma once

#include "base/event.h"
#include "values/currency_type.h"

// Tells of all coins of this map and all gems that come and go, silently or not.
class ICurrencyFlowManagerModel {
 public:
  virtual ~ICurrencyFlowManagerModel() = default;
  Event<CurrencyType, int> OnCurrencyEarned;
  Event<CurrencyType, int> OnCurrencySpent;  // a positive amount too
};
