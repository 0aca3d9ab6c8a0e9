/*
 * Declares the manager that passes ad requests to one provider and tells the game what became of
 * them. The services it gets are kept as references, so they have to outlive it. What has to wait
 * lies in loadPending_ and waitingRewards_ until an event sets it going.
 */
#pragma once

#include <vector>

#include "ads/ad_manager.h"
#include "ads/analytics.h"
#include "base/ref.h"

class IApplicationPauseNotifier;
class IAppTrackingTransparencyModel;

class AdManager : public IAdManager, public Referable {
 public:
  AdManager(IAdProvider& provider, IRemoteAdsAnalytics& remoteAnalytics,
            const IAdsAnalyticsSettings& settings, const IAppTrackingTransparencyModel& consent,
            const ILoadingManager& loadingManager, const IApplicationPauseNotifier& pauses);

  Task<> Initialize(bool autoLoadAds) override;
  void LoadAllAds() override;
  bool IsReady(AdType type) const override { return provider_.IsReady(type); }
  void ShowRewardedAd(AdType type, const std::string& source,
                      std::function<void()> rewardedCallback) override;
  void UpdateLocalAnalyticsInstance(ILocalAdsAnalytics& localAnalytics) override {
    localAnalytics_ = localAnalytics;
  }

  bool IsShowing() const { return provider_.IsShowing(); }
  Event<> OnAdStart;  // it is on the screen
  Event<> OnAdFinish;

 private:
  void ListenToProvider();
  void HandleAdRewarded(IRewardedAd& ad);
  // Asks the provider afresh, so a listener may hear the same value twice in a row.
  void RaiseAvailability(const IRewardedAd& ad) { OnAvailabilityChanged.Raise(IsReady(ad.Type())); }
  void RewardOnceBack(const std::function<void()>& callback);
  void Reward(const std::function<void()>& callback);

  IAdProvider& provider_;
  IRemoteAdsAnalytics& remoteAnalytics_;
  const IAdsAnalyticsSettings& settings_;
  const IAppTrackingTransparencyModel& consent_;
  const ILoadingManager& loadingManager_;
  const Subscription resumes_;
  Ref<ILocalAdsAnalytics> localAnalytics_;  // of the game that runs
  // Set by a LoadAllAds that came too early; several of them make one load.
  bool loadPending_ = false;
  bool providerInitialized_ = false;
  Subscription consentDecision_;
  // Filled while loading is in progress, and paid in the order in which the rewards came.
  std::vector<std::function<void()>> waitingRewards_;
  Subscriptions subscriptions_;
};
