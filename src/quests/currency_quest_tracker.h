#pragma once

#include "base/event.h"
#include "values/generic_reward_settings.h"

class ICurrencyWalletModel;

// One cost of a quest: it is met while the wallet holds enough.
class CurrencyQuestTracker {
 public:
  CurrencyQuestTracker(const CurrencyRewardSettings& cost, ICurrencyWalletModel& wallet)
      : cost_(cost), wallet_(wallet) {}

  CurrencyType GetCurrencyType() const { return cost_.currencyType; }
  int Goal() const { return cost_.currencyAmount; }
  int Current() const;
  bool IsComplete() const { return Current() >= Goal(); }

  void StartTracking();  // evaluates at once, and then at each change of the wallet
  void StopTracking() { tracking_.Cancel(); }
  void EvaluateProgress();

  Event<> OnQuestProgress;
  Event<> OnQuestCompleted;  // after each progress, for as long as the goal is met

 private:
  CurrencyRewardSettings cost_;
  ICurrencyWalletModel& wallet_;
  Subscriptions tracking_;
};
