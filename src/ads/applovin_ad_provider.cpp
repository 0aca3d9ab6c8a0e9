/*
 * Turns the callbacks of the ad SDK into the events of a provider and pays the reward to the
 * feature that asked. Initialize subscribes and starts the SDK, and HandleSdkInitialized settles
 * the task it returned. Loading is left to the waterfall, while ShowAd notes unit, source and
 * callback and starts a timeout that ends when the ad appears. Closing or failing clears
 * showingAdUnit_ and asks for new ads. The reward is matched against lastAdUnit_ instead, which
 * outlives the showing, so it can arrive after the ad was closed or given up.
 */
#include "ads/applovin_ad_provider.h"

#include <utility>

#include "base/error.h"
#include "base/log.h"
#include "options/developer_detection.h"
#include "toolkit/connection_verifier.h"

namespace {

// Made on the stack for one event and passed by reference, so a subscriber must not keep it after
// the event returns.
class RewardedAd : public IRewardedAd {
 public:
  explicit RewardedAd(std::string source = "") : source_(std::move(source)) {}

  AdType Type() const override { return AdType::Rewarded; }
  std::string Source() const override { return source_; }
  std::optional<std::string> MediationAdapterClassName() const override { return ""; }
  // Nothing to do here: HandleReward runs the callback given to ShowAd.
  void ApplyReward() override {}

 private:
  std::string source_;
};

constexpr double kLongestWaitForAnAd = 5;  // seconds

// Counts real seconds, so a game clock that stands still does not hold up the end of the wait.
Routine WaitForAppearance() { co_await RealSeconds(kLongestWaitForAnAd); }

}  // namespace

AppLovinProvider::AppLovinProvider(IMaxSDK& sdk, const VantorelAppLovinSettings& settings,
                                   const ISettings<DuskAppLovinOverrideSettings>& overrideSettings,
                                   const IConnectionVerifier& connection,
                                   const IDeveloperDetectionModel& developer,
                                   ICoroutineRunner& runner, const IDateTimeProvider& clock)
    : sdk_(sdk),
      settings_(settings),
      overrideSettings_(overrideSettings),
      connection_(connection),
      developer_(developer),
      waterfall_(sdk, settings_, runner, clock),
      showTimeout_(runner) {
  settings_.Trim();
}

// Once the SDK is up this returns a finished task, and while an attempt runs its callers share one
// task. An attempt that ended in failure makes room for a new one.
Task<> AppLovinProvider::Initialize() {
  if (isInitialized_) return Finished();
  if (initialization_ && !initialization_->IsDone()) return initialization_->GetTask();
  initialization_.emplace();
  // Taken before the SDK starts, so the caller gets the task of this attempt even if the answer
  // arrives within InitializeSdk.
  const Task<> answer = initialization_->GetTask();
  // Lets go of the handlers of an earlier attempt; otherwise each event would be handled twice
  // after a retry.
  subscriptions_.Drop();
  // Must come before InitializeSdk, or the answer of the SDK could be missed.
  ListenToNetwork();
  ApplyOverride();
  sdk_.SetSdkKey(settings_.sdkKey);
  sdk_.InitializeSdk();
  sdk_.SetCreativeDebuggerEnabled(false);
  return answer;
}

void AppLovinProvider::ListenToNetwork() {
  subscriptions_ +=
      sdk_.OnSdkInitialized.Subscribe([this](bool isSuccess) { HandleSdkInitialized(isSuccess); });
  subscriptions_ += developer_.OnSettingsRefresh.Subscribe(
      [this] { sdk_.SetCreativeDebuggerEnabled(developer_.IsDeveloper()); });
  subscriptions_ += overrideSettings_.OnUpdate.Subscribe([this] { ApplyOverride(); });
  subscriptions_ += waterfall_.OnAdLoadedEvent.Subscribe([this](const std::string& adUnit) {
    // The waterfall gives no name if its single ready ad was used up while it waited for a better
    // one.
    if (adUnit.empty()) {
      return LogInfo("[Vanto::Applovin] AdReady with empty string - shouldn't happen");
    }
    // A load has no source of its own, so the ad carries the one of the last ShowAd.
    RewardedAd ad(lastAdSource_);
    OnAdLoaded.Raise(ad);
  });
  subscriptions_ += waterfall_.OnBiddingTierFailedToLoad.Subscribe(
      [this](const std::string&, const AdErrorInfo& error) {
        RewardedAd ad;
        OnAdFailedToLoad.Raise(ad, error.message);
      });
  subscriptions_ += sdk_.OnAdDisplayed.Subscribe([this](const std::string& adUnit, const AdInfo&) {
    showTimeout_.Stop();
    showingAdUnit_ = adUnit;  // also when nobody waits for it any more
    RewardedAd ad(lastAdSource_);
    OnAdOpening.Raise(ad);
  });
  subscriptions_ += sdk_.OnAdRevenuePaid.Subscribe([this](const std::string&, const AdInfo& info) {
    RewardedAd ad(lastAdSource_);
    OnAdPaid.Raise(ad, {info.adUnitIdentifier, "USD", info.revenue, info.networkName,
                        info.placement, "Rewarded"});
  });
  subscriptions_ += sdk_.OnAdHidden.Subscribe([this](const std::string&, const AdInfo&) {
    showTimeout_.Stop();
    // Cleared before the event, so that its subscribers already see IsShowing as false.
    showingAdUnit_.clear();
    RewardedAd ad(lastAdSource_);
    OnAdClosed.Raise(ad);
    LoadAllAds();
  });
  subscriptions_ +=
      sdk_.OnAdDisplayFailed.Subscribe([this](const std::string& adUnit, const AdErrorInfo& error) {
        HandleDisplayFailed(adUnit, error.ToString());
      });
  subscriptions_ += sdk_.OnAdReceivedReward.Subscribe(
      [this](const std::string& adUnit, const AdInfo&) { HandleReward(adUnit); });
  subscriptions_ += showTimeout_.OnCoroutineFullyExecuted.Subscribe([this] { GiveUpShow(); });
}

void AppLovinProvider::HandleSdkInitialized(bool isSuccess) {
  // Set before the task is settled, because whoever waits for it may load at once, and LoadAllAds
  // refuses while this is false.
  isInitialized_ = isSuccess;
  if (isSuccess) {
    LogInfo("AppLovin SDK successfully initialized.");
    initialization_->SetResult();
  } else {
    initialization_->SetError(
        std::make_exception_ptr(Error("the network of ads could not be initialized")));
  }
}

void AppLovinProvider::ApplyOverride() { settings_.ApplyOverride(*overrideSettings_.Value()); }

// Without a connection the load is put off until the next one. The wait sits in a single member,
// so repeated calls offline need not add up to several loads.
void AppLovinProvider::LoadAllAds() {
  if (!isInitialized_) {
    return LogError("[AppLovinProvider] Attempting to load Rewarded Ad before initialization");
  }
  if (connection_.HasConnection()) return waterfall_.LoadWaterfallStrategy();
  nextConnection_ = connection_.OnConnectionStatusChanged.Subscribe([this](bool isConnected) {
    // The status can also change to offline; the wait goes on then.
    if (!isConnected) return;
    nextConnection_.Cancel();
    waterfall_.LoadWaterfallStrategy();
  });
}

// Unlike LoadAllAds it does not wait for a connection: a call made offline is dropped.
void AppLovinProvider::LoadCustom(const std::string& adUnit, AdType type) {
  if (!isInitialized_) {
    return LogError(
        "[AppLovinProvider] Attempting to load custom {} with ad unit id {} Ad before "
        "initialization",
        NameOf(type), adUnit);
  }
  if (connection_.HasConnection()) waterfall_.LoadSpecificAdUnit(adUnit);
}

bool AppLovinProvider::IsGDPRUser() const {
  return sdk_.CurrentUserGeography() == UserGeography::Gdpr && sdk_.GdprApplies() == 1;
}

bool AppLovinProvider::IsReady(AdType type) const {
  return isInitialized_ && waterfall_.IsAdReady(type);
}

// Whatever type is asked for: there are no others.
void AppLovinProvider::ShowAd(const std::string& source, std::function<void()> rewardedCallback,
                              AdType) {
  const std::string adUnit = waterfall_.GetLoadedAdUnit();
  // The former callback goes first, so that a request that cannot be shown does not leave an older
  // reward to be paid.
  lastRewardedCallback_ = nullptr;
  // Returns without an event; the caller learns nothing through the callback.
  if (!waterfall_.IsAdReady(AdType::Rewarded, adUnit)) return;
  // These are noted before the SDK is called because its callbacks read them: HandleDisplayFailed
  // compares with showingAdUnit_, HandleReward with lastAdUnit_.
  showingAdUnit_ = adUnit;
  lastAdUnit_ = adUnit;
  lastAdSource_ = source;
  lastRewardedCallback_ = std::move(rewardedCallback);
  sdk_.ShowRewardedAd(adUnit);
  showTimeout_.Start(WaitForAppearance());
}

// Should it appear after all, it still pays.
void AppLovinProvider::GiveUpShow() {
  // A copy, since HandleDisplayFailed clears the member that holds the name.
  const std::string adUnit = showingAdUnit_;
  // The waterfall hears of failures from the SDK by itself, but of this timeout it must be told.
  waterfall_.ConsumeAdUnit(adUnit);
  HandleDisplayFailed(adUnit, "The ad did not appear");
}

// Runs for a failure from the SDK and for the timeout. After a timeout showingAdUnit_ is empty, so
// a late failure of the same ad is not reported a second time.
void AppLovinProvider::HandleDisplayFailed(const std::string& adUnit, const std::string& reason) {
  if (adUnit != showingAdUnit_) return;  // it was given up before
  showTimeout_.Stop();
  showingAdUnit_.clear();
  RewardedAd ad;
  OnAdFailedToShow.Raise(ad, reason);
  LoadAllAds();
}

void AppLovinProvider::HandleReward(const std::string& adUnit) {
  RewardedAd ad(lastAdSource_);
  OnUserEarnedReward.Raise(ad);
  if (adUnit != lastAdUnit_) return;
  // The callback is taken out before it runs, so a second reward for the same showing pays
  // nothing, and a ShowAd called from within it can store a new callback that stays.
  if (const auto reward = std::exchange(lastRewardedCallback_, nullptr)) reward();
}

void AppLovinProvider::TrackEvent(std::string_view name, const Data& data) {
  sdk_.TrackEvent(std::string(name), data);
}
