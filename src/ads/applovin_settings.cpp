/*
 * Trims the SDK key and the ids of all units for both platforms, and lets an override replace the
 * waiting time if its flag is set.
 */
#include "ads/applovin_settings.h"

#include "base/parse.h"

static void TrimText(std::string& text) { text = std::string(Trim(text)); }

void AdUnitId::Trim() {
  TrimText(ios);
  TrimText(android);
}

void VantorelAppLovinSettings::Trim() {
  TrimText(sdkKey);
  parallelFallbackUnit.adUnitId.Trim();
  for (BiddingAdUnitId& tier : rewardUnitTiers) tier.adUnitId.Trim();
}

void VantorelAppLovinSettings::ApplyOverride(const DuskAppLovinOverrideSettings& settings) {
  if (settings.useOverrideSettings) timeoutMS = settings.timeoutMS;
}
