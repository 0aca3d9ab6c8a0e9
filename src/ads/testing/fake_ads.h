#pragma once

#include <utility>
#include <vector>

#include "ads/ad_event_tracker.h"
#include "ads/ad_manager.h"

// Always has an ad, which plays until the test says that it was watched.
class FakeAds : public IAdManager, public IAdEventTracker {
 public:
  void Watch() { std::exchange(reward, {})(); }

  Task<> Initialize(bool) override { return Finished(); }
  void LoadAllAds() override {}
  bool IsReady(AdType) const override { return true; }
  void ShowRewardedAd(AdType, const std::string& source, std::function<void()> callback) override {
    askedBy = source;
    reward = std::move(callback);
  }
  void UpdateLocalAnalyticsInstance(ILocalAdsAnalytics&) override {}

  void TrackEvent(std::string_view name, const Data& data = {}) override {
    tracked.emplace_back(name);
    for (const auto& [key, value] : data) tracked.back() += " " + value;
  }

  std::string askedBy;
  std::function<void()> reward;      // of the ad that is playing
  std::vector<std::string> tracked;  // "virtual_resource_transaction -5 ENERGY"
};
