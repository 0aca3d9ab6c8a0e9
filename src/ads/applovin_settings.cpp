#include "ads/applovin_settings.h"

static void TrimText(std::string& text) {
  constexpr const char* kSpace = " \t\r\n";
  text.erase(0, text.find_first_not_of(kSpace));
  text.erase(text.find_last_not_of(kSpace) + 1);
}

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
