/*
 * Copies the ADS_WATCHED totals from the global settings into a new vector at each call.
 */
#pragma once

#include "ads/analytics.h"
#include "options/game_global_settings.h"

class AdsAnalyticsSettings : public IAdsAnalyticsSettings {
 public:
  std::vector<int> AdsToNotify() const override {
    const auto& counts = GameGlobalSettings::AnalyticsSettings::ADS_WATCHED;
    return {std::begin(counts), std::end(counts)};
  }
};
