/*
 * Turns what happens in the game's economy into named analytics events: currency gained and spent,
 * energy, ads, levels and boosters. It keeps no state; each method builds a name and parameters
 * and passes them to the given IAnalyticsManager. Where an event needs totals such as the time
 * played, a function is passed that receives PlayStatistics and builds the parameters from it;
 * otherwise they are passed ready made. Spending hard currency does more than the rest: it also
 * goes to Singular, sends a separate Firebase event and notifies listeners.
 */
#include "analytics/economy_events.h"

#include <fmt/core.h>

#include <string>

#include "analytics/analytics.h"
#include "analytics/firebase_events.h"

namespace {

// How the names of events and parameters call a currency.
const char* ShortNameOf(CurrencyType type) { return type == CurrencyType::Hard ? "hc" : "sc"; }

void CurrencyChanged(IAnalyticsManager& analytics, std::string event, int amount,
                     RewardSource source) {
  // The function copies amount and source, so it does not depend on this call still running when
  // it is used.
  analytics.SendEvent(std::move(event), Sinks::Firebase, [=](const PlayStatistics& statistics) {
    return AnalyticsParameters{{"amount", amount},
                               {"source", std::string(NameOf(source))},
                               {"total_quests_completed", statistics.CompletedQuests()}};
  });
}

// Once among all spending, and once under the name of what was bought.
void WalletSpend(IAnalyticsManager& analytics, CurrencyType type, CurrencySpentSource source,
                 int amount, Sinks sinksOfSource) {
  // A std::string, not the bare pointer, so that it can be joined with + and is copied into the
  // functions below.
  const std::string currency = ShortNameOf(type);
  const std::string sourceName(NameOf(source));
  // For hard currency this is transaction_hc, with the amount as hc_cost. What was bought is a
  // parameter here, so all spending of a currency shares one event.
  analytics.SendEvent(
      "transaction_" + currency, Sinks::Firebase, [=](const PlayStatistics& statistics) {
        return AnalyticsParameters{{"source_name", sourceName},
                                   {currency + "_cost", amount},
                                   {"total_in_app_time", statistics.TotalTimePlayed()},
                                   {"total_quests_completed", statistics.CompletedQuests()}};
      });
  // Here the source is part of the name and the amount is called hc_paid or sc_paid. sinksOfSource
  // applies to this event alone; the one above stays with Firebase.
  analytics.SendEvent(fmt::format("transaction_{}_{}", currency, sourceName), sinksOfSource,
                      [=](const PlayStatistics& statistics) {
                        return AnalyticsParameters{
                            {currency + "_paid", amount},
                            {"total_in_app_time", statistics.TotalTimePlayed()},
                            {"total_quests_completed", statistics.CompletedQuests()}};
                      });
}

// The code under which the event reports how it was paid: 1 for currency, 2 for an ad, 0 for
// whatever else.
int CurrencyUsed(DynamicCostType costType) {
  if (costType == DynamicCostType::Currency) return 1;
  return costType == DynamicCostType::Ad ? 2 : 0;
}

// Shared by the offers that can be paid in either way. costType is sent by its name and
// costTypeUsed as a number, so the two must not be swapped: both have the same type and the
// compiler would not object.
void PurchaseByAdOrCurrency(IAnalyticsManager& analytics, const char* name, int hardCurrency,
                            DynamicCostType costType, DynamicCostType costTypeUsed,
                            int availableAds) {
  analytics.SendEvent(name, Sinks::Firebase,
                      AnalyticsParameters{{"current_hc", hardCurrency},
                                          {"cost_type", std::string(NameOf(costType))},
                                          {"currency_used", CurrencyUsed(costTypeUsed)},
                                          {"available_ads", availableAds}});
}

}  // namespace

void EconomyEvents::CurrencyObtained(IAnalyticsManager& analytics, CurrencyType type, int amount,
                                     RewardSource source) {
  // Hard currency gives hc_obtained; any other type gives sc_obtained.
  CurrencyChanged(analytics, fmt::format("{}_obtained", ShortNameOf(type)), amount, source);
}

void EconomyEvents::CurrencyRemoved(IAnalyticsManager& analytics, CurrencyType type, int amount,
                                    RewardSource source) {
  CurrencyChanged(analytics, fmt::format("{}_removed", ShortNameOf(type)), amount, source);
}

void EconomyEvents::HardCurrencyWalletSpend(IAnalyticsManager& analytics,
                                            CurrencySpentSource source, int amount) {
  // One purchase for 50 gives transaction_hc with hc_cost 50 for Firebase, and transaction_hc_
  // with the source's name and hc_paid 50 for Firebase and Singular.
  WalletSpend(analytics, CurrencyType::Hard, source, amount, Sinks::Firebase | Sinks::Singular);
  FirebaseEvents::FirebaseHardCurrencySpent(analytics, amount, source);
  // Listeners are told after the events were passed on. They get the source first and then the
  // amount, the other way round from the Firebase call above.
  analytics.OnHardCurrencySpent.Raise(source, amount);
}

void EconomyEvents::SoftCurrencyWalletSpend(IAnalyticsManager& analytics,
                                            CurrencySpentSource source, int amount) {
  // Soft currency stays with Firebase, and no listeners are notified of it.
  WalletSpend(analytics, CurrencyType::Soft, source, amount, Sinks::Firebase);
}

void EconomyEvents::EnergyObtained(IAnalyticsManager& analytics, int amount,
                                   EnergyRecoverySource source) {
  analytics.SendEvent(
      "energy_obtained", Sinks::Firebase,
      AnalyticsParameters{{"amount", amount}, {"source", std::string(NameOf(source))}});
}

void EconomyEvents::RestoreEnergy(IAnalyticsManager& analytics, int hardCurrency,
                                  DynamicCostType costType, DynamicCostType costTypeUsed,
                                  int availableAds) {
  // The event counts the click on the offer, as its name says, and carries the hard currency given
  // by the caller.
  PurchaseByAdOrCurrency(analytics, "click_buy_energy", hardCurrency, costType, costTypeUsed,
                         availableAds);
}

void EconomyEvents::RefreshShop(IAnalyticsManager& analytics, int hardCurrency,
                                DynamicCostType costType, DynamicCostType costTypeUsed,
                                int availableAds) {
  PurchaseByAdOrCurrency(analytics, "click_refresh_shop", hardCurrency, costType, costTypeUsed,
                         availableAds);
}

void EconomyEvents::AdExhausted(IAnalyticsManager& analytics, const char* adSource, int maxAds,
                                float totalResetTimer, float remainingResetTimer) {
  analytics.SendEvent("ad_exhausted", Sinks::Firebase,
                      [=, placement = std::string(adSource)](const PlayStatistics& statistics) {
                        return AnalyticsParameters{
                            {"ad_placement", placement},
                            {"max_ads", maxAds},
                            {"total_reset_timer", totalResetTimer},
                            {"remaining_reset_timer", remainingResetTimer},
                            {"total_ads_watched", statistics.TotalAdsWatched()},
                            {"total_quests_completed", statistics.CompletedQuests()}};
                      });
}

void EconomyEvents::LevelUp(IAnalyticsManager& analytics) {
  // Nothing is captured: the new level is not passed in but read from the statistics, along with
  // the other totals.
  analytics.SendEvent("level_up", Sinks::Firebase, [](const PlayStatistics& statistics) {
    return AnalyticsParameters{{"total_in_app_time", statistics.TotalTimePlayed()},
                               {"current_level", statistics.CurrentLevel()},
                               {"completed_quests", statistics.CompletedQuests()}};
  });
}

void EconomyEvents::SuperChargeBoosterUnlocked(IAnalyticsManager& analytics, int level) {
  // The level comes from the caller; all other values are totals from the statistics.
  analytics.SendEvent("booster_unlocked", Sinks::Firebase, [=](const PlayStatistics& statistics) {
    return AnalyticsParameters{{"completed_quests", statistics.CompletedQuests()},
                               {"completed_orders", statistics.CompletedOrders()},
                               {"total_in_app_time", statistics.TotalTimePlayed()},
                               {"total_iap_purchases", statistics.TotalIAPPurchases()},
                               {"total_ads_watched", statistics.TotalAdsWatched()},
                               {"booster_level", level}};
  });
}

void EconomyEvents::SuperChargeBoosterSourceTaps(IAnalyticsManager& analytics,
                                                 const TapsByCost& successfulSourceTaps,
                                                 const TapsByCost& noEnergySourceTaps,
                                                 int adsWatched, int iapBought) {
  analytics.SendEvent(
      "booster_source_taps", Sinks::Firebase, [=](const PlayStatistics& statistics) {
        // Unlike in booster_unlocked, the ads and purchases are the caller's numbers, though the
        // parameters have the same names. The time played still comes from the statistics.
        AnalyticsParameters parameters = {{"total_ads_watched", adsWatched},
                                          {"total_iap_purchases", iapBought},
                                          {"total_in_app_time", statistics.TotalTimePlayed()}};
        // Each cost becomes a parameter of its own: 12 taps at cost 4 give
        // successful_source_taps_x4 with 12. A cost that is not in the map is left out, not sent
        // as 0.
        for (const auto& [cost, taps] : successfulSourceTaps) {
          parameters.Add(fmt::format("successful_source_taps_x{}", cost), taps);
        }
        // The different prefix keeps these apart from the successful taps at the same cost.
        for (const auto& [cost, taps] : noEnergySourceTaps) {
          parameters.Add(fmt::format("no_energy_source_taps_x{}", cost), taps);
        }
        return parameters;
      });
}
