#pragma once

#include "ads/ad_provider.h"

class ILocalAdsAnalytics;

class IAdPaidNotifier {
 public:
  virtual ~IAdPaidNotifier() = default;
  Event<PaidAdDetails> OnAdPaid;
};

// Shows ads for which the player is rewarded.
class IAdManager : public IAdPaidNotifier {
 public:
  Event<bool> OnAvailabilityChanged;  // whether an ad is ready
  Event<> OnRewarded;                 // he has got what he has watched an ad for

  virtual Task<> Initialize(bool autoLoadAds) = 0;
  virtual void LoadAllAds() = 0;  // waits for the player's consent and the provider
  virtual bool IsReady(AdType type) const = 0;

  // `source` is the name of the feature that asks. The callback comes once the reward is earned and
  // the game is back; never when the ad is closed early or cannot be shown.
  virtual void ShowRewardedAd(AdType type, const std::string& source,
                              std::function<void()> rewardedCallback) = 0;

  // Each game that is loaded counts for itself.
  virtual void UpdateLocalAnalyticsInstance(ILocalAdsAnalytics& localAnalytics) = 0;
};

// Tells whether the game is still coming back from a pause.
class ILoadingManager {
 public:
  virtual ~ILoadingManager() = default;
  Event<> OnLoadingFinished;
  virtual bool IsLoading() const = 0;
};
