/*
 * Turns the coins of the soft currency wallet into event points while the participation runs.
 * Start listens to earning and undoing, loud and silent alike.
 */
#include "liveops/kinds/soft_currency/soft_currency_participation.h"

#include "base/log.h"

void LiveOpsSoftCurrencyParticipationModel::Start() {
  const auto earn = [this](int coins, CurrencyEarnSource, SourcePosition) { Earn(coins); };
  const auto takeBack = [this](int coins, SourcePosition) { points_.TakeBack(PointsFor(coins)); };
  subscriptions_ += coins_.OnEarn.Subscribe(earn);
  subscriptions_ += coins_.OnEarnSilent.Subscribe(earn);
  subscriptions_ += coins_.OnUndo.Subscribe(takeBack);
  subscriptions_ += coins_.OnUndoSilent.Subscribe(takeBack);
}

void LiveOpsSoftCurrencyParticipationModel::Earn(int coins) {
  if (settings_.pointsMultiplier <= 0) {
    LogWarning(
        "Tried to earn points for event but the points multiplier is equal or less than zero!");
  }
  points_.Earn(PointsFor(coins));
}

// Both directions go through this one conversion, so undoing the same number of coins takes back
// exactly the points they gave.
int LiveOpsSoftCurrencyParticipationModel::PointsFor(int coins) const {
  return ToLiveOpsPoints(static_cast<float>(coins) * settings_.pointsMultiplier);
}
