#pragma once

#include <utility>
#include <vector>

#include "ads/ad_event_tracker.h"
#include "ads/ad_manager.h"

struct FakeAdProvider : IAdProvider {
  std::string Name() const override { return "test"; }
  bool IsShowing() const override { return false; }
  Task<> Initialize() override { return Finished(); }
  void LoadAllAds() override {}
  void ShowAd(const std::string&, std::function<void()>, AdType) override {}
  void PruneAllExpiredAds(bool) override {}
  bool IsReady(AdType) const override { return true; }
};

// Always has an ad, which plays until the test says that it was watched.
class FakeAds : public IAdManager, public IAdEventTracker {
 public:
  void Watch() { std::exchange(reward, {})(); }

  IAdProvider& ActiveProvider() override { return provider; }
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

  FakeAdProvider provider;
  std::string askedBy;
  std::function<void()> reward;      // of the ad that is playing
  std::vector<std::string> tracked;  // "virtual_resource_transaction -5 ENERGY"
};
