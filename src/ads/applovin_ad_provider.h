/*
 * Joins one ad SDK to the game as both provider of ads and tracker of events. Which unit to load
 * or show is decided by waterfall_; this class keeps the state of the SDK and of the current
 * showing. Initialize must have succeeded before loads are accepted or IsReady can be true.
 */
#pragma once

#include "ads/ad_event_tracker.h"
#include "ads/ad_provider.h"
#include "ads/bidding_waterfall.h"
#include "base/ref.h"
#include "config/settings.h"

class IConnectionVerifier;
class IDeveloperDetectionModel;

// Serves rewarded ads from a network of many units, which also wants to know how the player gets
// on.
class AppLovinProvider : public IAdProvider, public IAdEventTracker, public Referable {
 public:
  AppLovinProvider(IMaxSDK& sdk, const VantorelAppLovinSettings& settings,
                   const ISettings<DuskAppLovinOverrideSettings>& overrideSettings,
                   const IConnectionVerifier& connection, const IDeveloperDetectionModel& developer,
                   ICoroutineRunner& runner, const IDateTimeProvider& clock);

  std::string Name() const override { return "Vantorel.AppLovinProvider.AppLovinProvider"; }
  // True from the moment ShowAd hands the ad to the SDK, before it is on the screen.
  bool IsShowing() const override { return !showingAdUnit_.empty(); }
  bool IsInitialized() const { return isInitialized_; }
  Task<> Initialize() override;  // fails when the network does
  void LoadAllAds() override;
  void LoadCustom(const std::string& adUnit, AdType type);  // one more unit
  void ShowAd(const std::string& source, std::function<void()> rewardedCallback,
              AdType type) override;
  void PruneAllExpiredAds(bool) override {}  // they do not expire
  bool IsReady(AdType type) const override;
  void TrackEvent(std::string_view name, const Data& data) override;
  void SetUserId(const std::string& id) { sdk_.SetUserId(id); }
  bool IsGDPRUser() const;

 private:
  void ListenToNetwork();
  void HandleSdkInitialized(bool isSuccess);
  void ApplyOverride();
  void GiveUpShow();
  void HandleDisplayFailed(const std::string& adUnit, const std::string& reason);
  void HandleReward(const std::string& adUnit);

  IMaxSDK& sdk_;
  // Its own copy, since Trim and ApplyOverride change it. It must stay above waterfall_, which is
  // built from it.
  VantorelAppLovinSettings settings_;
  const ISettings<DuskAppLovinOverrideSettings>& overrideSettings_;
  const IConnectionVerifier& connection_;
  const IDeveloperDetectionModel& developer_;
  BiddingWaterfallProvider waterfall_;
  bool isInitialized_ = false;
  // Empty while no showing is under way.
  std::string showingAdUnit_;
  std::string lastAdUnit_;  // that was asked for, with who asked
  std::string lastAdSource_;
  // Empty once paid, or when a newer ShowAd has begun.
  std::function<void()> lastRewardedCallback_;
  // One for each attempt to initialize; empty before the first.
  std::optional<TaskSource<>> initialization_;
  UniqueCoroutine showTimeout_;
  Subscription nextConnection_;
  // Declared last and so destroyed first, before the members that the handlers use.
  Subscriptions subscriptions_;
};
