#pragma once

#include <functional>
#include <optional>
#include <string>

#include "base/enum_names.h"
#include "base/event.h"
#include "base/task.h"

enum class AdType { Rewarded, Interstitial };
template <>
struct EnumNames<AdType> {
  static constexpr EnumName all[] = {{"Rewarded", AdType::Rewarded},
                                     {"Interstitial", AdType::Interstitial}};
};

// An ad as its provider reports it.
class IRewardedAd {
 public:
  virtual ~IRewardedAd() = default;
  virtual AdType Type() const = 0;
  virtual std::string Source() const = 0;  // the feature that has asked for it
  // The network that serves it, if the provider tells.
  virtual std::optional<std::string> MediationAdapterClassName() const = 0;
  virtual void ApplyReward() = 0;
};

// What one showing has earned.
struct PaidAdDetails {
  std::string adUnitId;
  std::string currencyCode;
  double value = 0;
  std::string adapterName;
  std::string placementName;
  std::string adType;
};

// One network of ads, or one that chooses between many.
class IAdProvider {
 public:
  virtual ~IAdProvider() = default;

  Event<IRewardedAd&> OnAdLoaded;
  Event<IRewardedAd&, std::string> OnAdFailedToLoad;  // why
  Event<IRewardedAd&, std::string> OnAdFailedToShow;
  Event<IRewardedAd&> OnAdOpening;
  Event<IRewardedAd&> OnAdClosed;
  Event<IRewardedAd&> OnUserEarnedReward;
  Event<IRewardedAd&, PaidAdDetails> OnAdPaid;

  virtual std::string Name() const = 0;  // for the log
  virtual bool IsShowing() const = 0;
  virtual Task<> Initialize() = 0;  // over when it can load
  virtual void LoadAllAds() = 0;
  virtual void ShowAd(const std::string& source, std::function<void()> rewardedCallback,
                      AdType type) = 0;
  virtual void PruneAllExpiredAds(bool loadAds) = 0;
  virtual bool IsReady(AdType type) const = 0;
};
