/*
 * Sells energy. A refill for gems is priced by how many were bought since the last reset and paid
 * for at once; one for an ad is paid for in a callback, when the ad has been watched. Both report
 * to analytics, add the energy through Obtain and raise a count in the save, which a reset timer
 * clears. UpdateAdSettings decides which of the two is on offer and has to run first.
 */
#include <fmt/core.h>

#include <climits>
#include <cmath>

#include "ads/ad_event_tracker.h"
#include "ads/ad_manager.h"
#include "ads/ad_source.h"
#include "analytics/economy_events.h"
#include "base/error.h"
#include "economy/energy/energy_model.h"
#include "economy/unlocks/feature_unlocks.h"
#include "economy/wallets/currency_spent_analytics.h"
#include "options/game_global_settings.h"

// The half of EnergyModel that sells energy, for gems or for an ad.

namespace {

// A half goes to the even number: 10, 15, 22, 34, 51.
int RefillPrice(const EnergySettings& settings, int bought) {
  // With a price of 10 and a multiplier of 1.5, the third refill has two bought before it: 10 *
  // 2.25 = 22.5, so 22.
  const float factor = std::pow(settings.costMultiplier, static_cast<float>(bought));
  const float price = std::nearbyint(factor * static_cast<float>(settings.recoveryHCCost));
  // Converting a float that does not fit in an int is undefined, so such a price becomes INT_MAX;
  // infinity and NaN fail the comparison too. With 10 and 1.5 this begins at 48 bought.
  return std::abs(price) < static_cast<float>(INT_MAX) ? static_cast<int>(price) : INT_MAX;
}

}  // namespace

// Called by the constructor, before the timers get their reset types, so that a reset which came
// due during an absence is heard.
void EnergyModel::ListenToResets() {
  subscriptions_ += currencyReset_.OnResetTimeReached.Subscribe([this] {
    data_.purchaseCount = 0;
    OnRechargeCostUpdated.Raise();
  });
  subscriptions_ += adReset_.OnResetTimeReached.Subscribe([this] {
    data_.adPurchaseCount = 0;
    OnRechargeCostUpdated.Raise();
  });
  subscriptions_ += adReset_.OnTimeValueChanged.Subscribe(
      [this](TimeSpan left) { OnAdRechargeTimerValueChanged.Raise(left); });
}

void EnergyModel::UpdateAdSettings(const EnergyAdSettings& adSettings) {
  currencyReset_.UpdateResetTypes(settings_->currencyResetSettings);
  // Has to precede the lines below, which read the amount, the limit and the reset types from this
  // copy.
  adSettings_ = adSettings;
  adReset_.UpdateResetTypes(adSettings_.adResetSettings.value_or(ResetTypeSettings()));
  costType_ = adSettings_.recoveryCostType;
  const bool adsBringNothing = RecoveryAdAmount() < 1 || adSettings_.adLimit < 1;
  // Ads that bring nothing rule out CurrencyOrAd as well, while used-up ads change only the type
  // Ad. The count is read after the timer was updated, so an expired one no longer matters.
  if (adsBringNothing || IsOutOfAds()) costType_ = DynamicCostType::Currency;
  OnRechargeCostUpdated.Raise();
}

bool EnergyModel::IsEnergyBuyEnabled() const {
  // Without a map there are no unlocks, and nothing is for sale.
  return unlocks_ && unlocks_->IsEnergyBuyEnabled() &&
         unlocks_->IsBoardFeatureEnabled(BoardFeature::EnergyRecovery);
}

AbsoluteCurrency EnergyModel::RechargeCost() const {
  // The override replaces the whole price, whatever was bought before; 0 makes the refill free.
  const int gems = costOverride_.value_or(RefillPrice(*settings_.Value(), data_.purchaseCount));
  return {wallets_, gems, CurrencyType::Hard, MapId::Map0};
}

void EnergyModel::SetRechargeCostOverride(std::optional<int> gems) {
  costOverride_ = gems;
  OnRechargeCostUpdated.Raise();
}

EnergyRefill EnergyModel::Refill() const {
  return {settings_->recoveryHCAmount, RechargeCost().Info()};
}

bool EnergyModel::RecoverByCurrency(EnergyRefill refill) {
  if (RechargeCostType() == DynamicCostType::Ad) {
    throw InvalidOperationError("Trying to recover energy with currency but cost type is Ad.");
  }
  // Charges the price carried by the refill, not the current one, so the player pays what was
  // shown even if a reset or an override came between.
  if (!spending_.SpendOn(CurrencySpentSource::EnergyBuy, {wallets_, refill.price})) return false;

  tracker_.TrackEvent(GameGlobalSettings::ApplovinEventsSettings::EVENT_USE_PROP);
  // Reported after paying, so the gems in the event are those left.
  ReportRefill(DynamicCostType::Currency);
  Obtain(refill.energy, EnergyRecoverySource::EnergyRecoveryHardCurrency,
         EnergyRestoreSource::ActiveCurrency);
  currencyReset_.IncreaseResetTime();
  ++data_.purchaseCount;
  OnRechargeCostUpdated.Raise();
  return true;
}

void EnergyModel::RecoverByAd() {
  // Looks at the type without the price override, so a player limited to ads can still watch one
  // while an override is set.
  if (costType_ == DynamicCostType::Currency) {
    throw InvalidOperationError("Trying to recover energy with Ads but cost type is Currency.");
  }
  if (!HasAvailableAdUses()) {
    throw InvalidOperationError(
        fmt::format("Trying to recover energy but has no available uses. Current: False, Limit: {}",
                    adSettings_.adLimit));
  }
  // The game may be loaded anew while the ad plays.
  ads_.ShowRewardedAd(AdType::Rewarded, AdSource::kEnergyRecovery, [self = Ref(this)] {
    if (self) self->PayForWatchedAd();
  });
}

void EnergyModel::PayForWatchedAd() {
  // Comes before the count goes up, so the ads reported as available include this one: 3 for the
  // first of three.
  ReportRefill(DynamicCostType::Ad);
  ++data_.adPurchaseCount;
  Obtain(RecoveryAdAmount(), EnergyRecoverySource::EnergyRecoveryAdWatched,
         EnergyRestoreSource::ActiveAds);
  adReset_.IncreaseResetTime();
  // What follows is for the last ad only, so the exhaustion is reported once per set of uses.
  if (HasAvailableAdUses()) return;

  const float period = adSettings_.adResetSettings.value_or(ResetTypeSettings()).timer;
  EconomyEvents::AdExhausted(analytics_, AdSource::kEnergyRecovery, adSettings_.adLimit, period,
                             static_cast<float>(AdRechargeTimeLeft().TotalSeconds()));
  // With CurrencyOrAd the type stays, as gems were on offer all along.
  if (!IsOutOfAds()) return;
  costType_ = DynamicCostType::Currency;
  OnRechargeCostUpdated.Raise();
}

void EnergyModel::ReportRefill(DynamicCostType paidWith) {
  // Sends both what was on offer and what was used, for example CurrencyOrAd paid with Currency.
  EconomyEvents::RestoreEnergy(analytics_, wallets_.CurrentHC(), costType_.value_or(paidWith),
                               paidWith, AdsLeft());
}
