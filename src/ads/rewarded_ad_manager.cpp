/*
 * Stands between the game and an ad provider: provider events become analytics calls and the
 * manager's own events, while loads and rewards are held back until they may go on. A load needs
 * both a decided consent and an initialized provider; a request that comes too early is kept in
 * one flag and repeated when a condition is met. A reward goes from the callback given to
 * ShowRewardedAd through RewardOnceBack to Reward, at once or by way of a waiting list. Initialize
 * has to come first, because it makes the subscriptions to the provider and to loading.
 */
#include "ads/rewarded_ad_manager.h"

#include <algorithm>
#include <utility>

#include "ads/app_tracking_transparency.h"
#include "base/log.h"
#include "toolkit/pause_notifier.h"

AdManager::AdManager(IAdProvider& provider, IRemoteAdsAnalytics& remoteAnalytics,
                     const IAdsAnalyticsSettings& settings,
                     const IAppTrackingTransparencyModel& consent,
                     const ILoadingManager& loadingManager, const IApplicationPauseNotifier& pauses)
    : provider_(provider),
      remoteAnalytics_(remoteAnalytics),
      settings_(settings),
      consent_(consent),
      loadingManager_(loadingManager),
      resumes_(pauses.OnPause.Subscribe([this](bool isPaused) {
        if (!isPaused) provider_.PruneAllExpiredAds(true);
      })) {}

Task<> AdManager::Initialize(bool autoLoadAds) {
  if (!consent_.IsConsentDefined()) {
    consentDecision_ = consent_.OnPermissionStatusChanged.Subscribe([this](bool) {
      // One answer is enough, even a refusal; LoadAllAds then asks the consent model again itself.
      consentDecision_.Cancel();
      if (loadPending_) LoadAllAds();
    });
  }
  providerInitialized_ = false;
  ListenToProvider();
  // The manager may be gone when the provider answers, so this is checked before a member is
  // touched. If the start fails instead, providerInitialized_ stays false and later loads just set
  // loadPending_ until the next start.
  const Ref<AdManager> self = this;
  co_await provider_.Initialize();
  if (!self) co_return;
  providerInitialized_ = true;
  if (autoLoadAds || loadPending_) LoadAllAds();
}

void AdManager::ListenToProvider() {
  subscriptions_.Drop();  // a start that failed is tried again
  subscriptions_ +=
      provider_.OnAdLoaded.Subscribe([this](const IRewardedAd& ad) { RaiseAvailability(ad); });
  subscriptions_ += provider_.OnAdFailedToLoad.Subscribe(
      [this](const IRewardedAd& ad, const std::string& message) {
        LogError("[AdProvider:{}] Failed to load ad. {}: {}", provider_.Name(),
                 ad.MediationAdapterClassName().value_or(""), message);
        // Another ad of the type may still be ready, so listeners get the state of the type and
        // not of this ad.
        RaiseAvailability(ad);
      });
  subscriptions_ += provider_.OnAdOpening.Subscribe([this](const IRewardedAd& ad) {
    remoteAnalytics_.AdStarted(ad.MediationAdapterClassName(), ad.Source());
    OnAdStart.Raise();
  });
  subscriptions_ += provider_.OnAdFailedToShow.Subscribe(
      [this](const IRewardedAd& ad, const std::string& message) {
        remoteAnalytics_.AdFail(ad.MediationAdapterClassName(), message);
        LogError("[AdProvider:{}] Failed to show ad. {}: {}", provider_.Name(),
                 ad.MediationAdapterClassName().value_or(""), message);
        RaiseAvailability(ad);
      });
  subscriptions_ +=
      provider_.OnUserEarnedReward.Subscribe([this](IRewardedAd& ad) { HandleAdRewarded(ad); });
  subscriptions_ += provider_.OnAdClosed.Subscribe([this](const IRewardedAd& ad) {
    RaiseAvailability(ad);
    OnAdFinish.Raise();
  });
  subscriptions_ +=
      provider_.OnAdPaid.Subscribe([this](const IRewardedAd& ad, const PaidAdDetails& details) {
        remoteAnalytics_.AdImpression(ad, details);
        OnAdPaid.Raise(details);
      });
  subscriptions_ += loadingManager_.OnLoadingFinished.Subscribe([this] {
    // The list is emptied before the callbacks run: a second finish pays nothing twice, and a
    // reward added meanwhile goes to a fresh list.
    for (const auto& reward : std::exchange(waitingRewards_, {})) Reward(reward);
  });
}

void AdManager::LoadAllAds() {
  loadPending_ = !consent_.IsConsentDefined() || !providerInitialized_;
  if (!loadPending_) provider_.LoadAllAds();
}

void AdManager::ShowRewardedAd(AdType type, const std::string& source,
                               std::function<void()> rewardedCallback) {
  const std::string_view typeName = NameOf(type);
  if (provider_.IsShowing()) {
    return LogInfo("[AdProvider:{}] {} Ad show fail. Ad is already showing.", provider_.Name(),
                   typeName);
  }
  LogInfo("[AdProvider:{}] Show {} Ad Requested. IsReady? {}", provider_.Name(), typeName,
          provider_.IsReady(type) ? "True" : "False");
  // Readiness is just logged; the provider gets the request in either case.
  provider_.ShowAd(
      source,
      [self = Ref(this), callback = std::move(rewardedCallback)] {
        if (self) self->RewardOnceBack(callback);
      },
      type);
}

// While the game still comes back from a pause, the reward waits.
void AdManager::RewardOnceBack(const std::function<void()>& callback) {
  loadingManager_.IsLoading() ? waitingRewards_.push_back(callback) : Reward(callback);
}

void AdManager::Reward(const std::function<void()>& callback) {
  // The callback comes first, so listeners of OnRewarded find its effects in place.
  callback();
  OnRewarded.Raise();
}

void AdManager::HandleAdRewarded(IRewardedAd& ad) {
  if (localAnalytics_) {
    localAnalytics_->OnAdWatched();
    const int total = localAnalytics_->TotalAdsWatched();
    const std::vector<int> milestones = settings_.AdsToNotify();
    // With milestones {2}, the second watched ad is reported here and the third is not.
    if (std::ranges::count(milestones, total) > 0) remoteAnalytics_.AdsWatched(total);
  }
  remoteAnalytics_.AdRewarded(ad.MediationAdapterClassName(), ad.Source());
  ad.ApplyReward();
}
