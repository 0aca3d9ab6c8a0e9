/*
 * Keeps a model for each ad unit and finds the ready one that pays best. LoadWaterfallStrategy
 * asks for the fallback and all tiers in one pass, without waiting for answers, which come back
 * through the events of the SDK. The first ready ad starts a wait for a better one; a second ready
 * ad, or the end of the wait, announces the best. From then on each unit looks after itself: a
 * failure starts a growing countdown to the next try, and an ad that was shown or failed to show
 * is replaced at once.
 */
#include "ads/bidding_waterfall.h"

#include <algorithm>
#include <cmath>

#include "base/log.h"
#include "toolkit/clocks.h"

static Routine WaitInRealTime(double seconds) { co_await RealSeconds(seconds); }
static Routine WaitInGameTime(double seconds) { co_await Seconds(seconds); }

// Creation counts as the first request, because Load does not call HandleBeginLoad. The end of the
// countdown is passed on with the name of the unit, and the provider answers it with a new load.
AdUnitWaterfallModel::AdUnitWaterfallModel(std::string adUnit, std::string nominalIdentifier,
                                           ICoroutineRunner& runner, const IDateTimeProvider& clock)
    : adUnit_(std::move(adUnit)),
      nominalIdentifier_(std::move(nominalIdentifier)),
      clock_(clock),
      loadRequested_(clock.UtcNow()),
      retryCountdown_(runner),
      countdownEnd_(retryCountdown_.OnCoroutineFullyExecuted.Subscribe(
          [this] { OnCountdownFinished.Raise(adUnit_); })) {}

double AdUnitWaterfallModel::SecondsSinceRequest() const {
  return (clock_.UtcNow() - loadRequested_).TotalSeconds();
}

void AdUnitWaterfallModel::HandleBeginLoad() {
  adReady_ = false;
  loadRequested_ = clock_.UtcNow();
}

void AdUnitWaterfallModel::HandleAdLoaded(double revenue) {
  adReady_ = true;
  revenue_ = revenue;
  // After a success the delays start again from the shortest.
  retryCount_ = 0;
}

void AdUnitWaterfallModel::HandleAdFailed() {
  // Takes the unit out of the choice and forgets its revenue until it loads again.
  Consume();
  constexpr int kLongestDelay = 6;  // 64 s
  // The count rises before it is used: the first failure waits 2 s, the second 4 s, the sixth 64
  // s, and the seventh is held at 64 s too.
  const double seconds = std::exp2(std::min(kLongestDelay, ++retryCount_));
  // A countdown that already runs is left to end at its own time, though the count has still
  // risen.
  if (!retryCountdown_.IsRunning()) retryCountdown_.Start(WaitInRealTime(seconds));
}

void AdUnitWaterfallModel::Consume() {
  adReady_ = false;
  revenue_ = 0;
}

BiddingWaterfallProvider::BiddingWaterfallProvider(IMaxSDK& sdk,
                                                   const VantorelAppLovinSettings& settings,
                                                   ICoroutineRunner& runner,
                                                   const IDateTimeProvider& clock)
    : sdk_(sdk), settings_(settings), runner_(runner), clock_(clock), adReadyCooldown_(runner) {
  subscriptions_ += sdk.OnAdLoaded.Subscribe(
      [this](const std::string& unit, const AdInfo& info) { HandleAdLoaded(unit, info); });
  subscriptions_ += sdk.OnAdLoadFailed.Subscribe(
      [this](const std::string& unit, const AdErrorInfo& error) { HandleAdFailed(unit, error); });
  subscriptions_ += sdk.OnAdHidden.Subscribe([this](const std::string& unit, const AdInfo&) {
    LogInfo("[VANTO::AppLovin] Ad HIDDEN for {}, consuming", unit);
    ConsumeAdUnit(unit);
  });
  subscriptions_ +=
      sdk.OnAdDisplayFailed.Subscribe([this](const std::string& unit, const AdErrorInfo&) {
        LogInfo("[VANTO::AppLovin] Display FAILED for {}, consuming", unit);
        ConsumeAdUnit(unit);
      });
  // The wait for a better ad is over, so the best one ready by now is announced, even if it is
  // alone.
  subscriptions_ += adReadyCooldown_.OnCoroutineFullyExecuted.Subscribe(
      [this] { OnAdLoadedEvent.Raise(GetLoadedAdUnit()); });
}

AdUnitWaterfallModel& BiddingWaterfallProvider::GetOrCreateAdUnitModel(
    const std::string& adUnit, const std::string& nominalIdentifier) {
  // An unknown unit gets an empty entry here, which is filled below. The name for the log counts
  // only at that moment; a later call with another name changes nothing.
  auto& model = adUnitModelMap_[adUnit];
  if (model) return *model;
  LogInfo("[Vanto::Applovin] Waterfall Ad unit {} not mapped - creating new instance",
          nominalIdentifier);
  model = std::make_unique<AdUnitWaterfallModel>(adUnit, nominalIdentifier, runner_, clock_);
  subscriptions_ += model->OnCountdownFinished.Subscribe([this](const std::string& unit) {
    LogInfo("[VANTO::AppLovin] Reload Timer finished for {}", unit);
    LoadSpecificAdUnit(unit);
  });
  return *model;
}

void BiddingWaterfallProvider::Load(const BiddingAdUnitId& unit) {
  sdk_.LoadRewardedAd(
      GetOrCreateAdUnitModel(unit.adUnitId.CurrentPlatformId(), unit.nominalIdentifier).AdUnit());
}

void BiddingWaterfallProvider::LoadWaterfallStrategy() {
  // Nothing below sets this back, so later calls end here, and units are renewed one by one
  // through ConsumeAdUnit or their countdowns.
  if (flowingWaterfall_) {
    return LogInfo("[Vanto::Applovin]Waterfall already flowing, ignoring Load request");
  }
  flowingWaterfall_ = true;
  LogInfo("[Vantorel::Applovin] Starting Applovin Waterfall Load");
  // Asked before the tiers, so it wins against a tier with the same revenue.
  Load(settings_.parallelFallbackUnit);
  std::vector<BiddingAdUnitId> tiers = settings_.rewardUnitTiers;
  // Sorts a copy and leaves the settings as they are. Equal priorities keep their order: 2, 1, 1
  // becomes 1, 1, 2 with the two ones as they stood.
  std::ranges::stable_sort(tiers, {}, &BiddingAdUnitId::priority);
  for (const BiddingAdUnitId& tier : tiers) {
    LogInfo("[Vantorel::Applovin] Load tier {}", tier.nominalIdentifier);
    Load(tier);
  }
}

void BiddingWaterfallProvider::LoadSpecificAdUnit(const std::string& adUnit) {
  // Must come before HandleBeginLoad, which would mark a unit with a ready ad as not ready.
  if (sdk_.IsRewardedAdReady(adUnit)) {
    return LogInfo("=====>> AdUnit is ready, although no timer starting");
  }
  GetOrCreateAdUnitModel(adUnit).HandleBeginLoad();
  sdk_.LoadRewardedAd(adUnit);
}

void BiddingWaterfallProvider::HandleAdLoaded(const std::string& adUnit, const AdInfo& info) {
  AdUnitWaterfallModel& model = GetOrCreateAdUnitModel(adUnit);
  LogInfo(
      "[Vanto::Applovin]: AdUnit {} is ready. Payload: {} kb.\n TimeToLoad --- {} 's to load. "
      "Waiting for use.",
      model.NominalIdentifier(), info.revenue, model.SecondsSinceRequest());
  // Done before the count below, so that this unit is included.
  model.HandleAdLoaded(info.revenue);
  const auto ready = std::ranges::count_if(
      adUnitModelMap_, [](const auto& entry) { return entry.second->AdReady(); });
  // With two there is something to choose from, so the wait is cut short. Stopping it keeps its
  // end from announcing the ad once more.
  if (ready >= 2) {
    adReadyCooldown_.Stop();
    OnAdLoadedEvent.Raise(GetLoadedAdUnit());
  } else if (!adReadyCooldown_.IsRunning()) {
    // The setting is in milliseconds: 3000 gives a wait of 3 s of game time.
    adReadyCooldown_.Start(WaitInGameTime(settings_.timeoutMS * 0.001));
  }
}

void BiddingWaterfallProvider::HandleAdFailed(const std::string& adUnit, const AdErrorInfo& error) {
  LogInfo("[Vantorel::Applovin] Error on Waterfall load -- {} (Error Code: {})", error.message,
          error.code);
  AdUnitWaterfallModel& model = GetOrCreateAdUnitModel(adUnit);
  LogInfo("[Vanto::Applovin]: AdUnit {} failed. TimeToFail --- {} 's. Restarting with delay",
          model.NominalIdentifier(), model.SecondsSinceRequest());
  // The next try is arranged here, so it does not depend on who listens to the event.
  model.HandleAdFailed();
  OnBiddingTierFailedToLoad.Raise(adUnit, error);
}

void BiddingWaterfallProvider::ConsumeAdUnit(const std::string& adUnit) {
  GetOrCreateAdUnitModel(adUnit).Consume();
  LoadSpecificAdUnit(adUnit);
}

// Between equals the one that was asked first.
std::string BiddingWaterfallProvider::GetLoadedAdUnit() const {
  const AdUnitWaterfallModel* best = nullptr;
  for (const auto& [adUnit, model] : adUnitModelMap_) {
    // Only a higher revenue replaces the best so far: of 0.02, 0.05 and 0.05 the second is taken.
    if (model->AdReady() && (!best || model->Revenue() > best->Revenue())) best = model.get();
  }
  return best ? best->AdUnit() : "";
}

// Without a unit it asks about the best one. The SDK has the last word, since the model only
// remembers what was reported. Types other than Rewarded are not ready here.
bool BiddingWaterfallProvider::IsAdReady(AdType type, const std::string& adUnit) const {
  const std::string unit = adUnit.empty() ? GetLoadedAdUnit() : adUnit;
  return type == AdType::Rewarded && !unit.empty() && sdk_.IsRewardedAdReady(unit);
}
