#pragma once

#include <memory>
#include <string>

#include "ads/ad_provider.h"
#include "ads/applovin_settings.h"
#include "base/coroutine_runner.h"
#include "base/date_time.h"
#include "base/ordered_map.h"
#include "platform/services/ad_network.h"

class IDateTimeProvider;

// One place in the network: whether it has an ad, and when it is asked again.
class AdUnitWaterfallModel {
 public:
  AdUnitWaterfallModel(std::string adUnit, std::string nominalIdentifier, ICoroutineRunner& runner,
                       const IDateTimeProvider& clock);

  const std::string& AdUnit() const { return adUnit_; }
  const std::string& NominalIdentifier() const { return nominalIdentifier_; }
  double Revenue() const { return revenue_; }
  bool AdReady() const { return adReady_; }
  double SecondsSinceRequest() const;

  void HandleBeginLoad();
  void HandleAdLoaded(double revenue);
  void HandleAdFailed();  // asks again after 2, 4, 8 … 64 s
  void Consume();

  Event<std::string> OnCountdownFinished;  // it can be asked again

 private:
  const std::string adUnit_;
  const std::string nominalIdentifier_;
  const IDateTimeProvider& clock_;
  double revenue_ = 0;
  int retryCount_ = 0;
  bool adReady_ = false;
  DateTime loadRequested_;
  UniqueCoroutine retryCountdown_;
  Subscription countdownEnd_;
};

// Asks all units at once, keeps each of them loaded, and knows which ad is worth the most.
class BiddingWaterfallProvider {
 public:
  BiddingWaterfallProvider(IMaxSDK& sdk, const VantorelAppLovinSettings& settings,
                           ICoroutineRunner& runner, const IDateTimeProvider& clock);

  void LoadWaterfallStrategy();  // once; then the units load themselves
  void LoadSpecificAdUnit(const std::string& adUnit);
  void ConsumeAdUnit(const std::string& adUnit);  // its ad is used up: another one, please
  std::string GetLoadedAdUnit() const;            // "": none has an ad
  bool IsAdReady(AdType type, const std::string& adUnit = "") const;

  Event<std::string, AdErrorInfo> OnBiddingTierFailedToLoad;
  Event<std::string> OnAdLoadedEvent;  // there are ads; this unit has the best

 private:
  AdUnitWaterfallModel& GetOrCreateAdUnitModel(const std::string& adUnit,
                                               const std::string& nominalIdentifier);
  AdUnitWaterfallModel& GetOrCreateAdUnitModel(const std::string& adUnit) {
    return GetOrCreateAdUnitModel(adUnit, adUnit);
  }
  void Load(const BiddingAdUnitId& unit);
  void HandleAdLoaded(const std::string& adUnit, const AdInfo& info);
  void HandleAdFailed(const std::string& adUnit, const AdErrorInfo& error);

  IMaxSDK& sdk_;
  const VantorelAppLovinSettings& settings_;
  ICoroutineRunner& runner_;
  const IDateTimeProvider& clock_;
  OrderedMap<std::string, std::unique_ptr<AdUnitWaterfallModel>> adUnitModelMap_;
  bool flowingWaterfall_ = false;
  UniqueCoroutine adReadyCooldown_;
  Subscriptions subscriptions_;
};
