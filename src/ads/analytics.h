#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/ref.h"

class IRewardedAd;
struct PaidAdDetails;

// What is reported of ads. Not every provider tells the network that serves them.
class IRemoteAdsAnalytics {
 public:
  virtual ~IRemoteAdsAnalytics() = default;
  virtual void AdsWatched(int count) = 0;
  virtual void AdStarted(const std::optional<std::string>& adNetwork,
                         const std::string& source) = 0;
  virtual void AdRewarded(const std::optional<std::string>& adNetwork,
                          const std::string& source) = 0;
  virtual void AdImpression(const IRewardedAd& rewardedAd, const PaidAdDetails& paidAdDetails) = 0;
  virtual void AdFail(const std::optional<std::string>& adNetwork,
                      const std::string& description) = 0;
};

// Counts the ads of this save.
class ILocalAdsAnalytics : public Referable {
 public:
  virtual ~ILocalAdsAnalytics() = default;
  virtual int TotalAdsWatched() const = 0;
  virtual void OnAdWatched() = 0;
};

class IAdsAnalyticsSettings {
 public:
  virtual ~IAdsAnalyticsSettings() = default;
  virtual std::vector<int> AdsToNotify() const = 0;  // totals that are worth a report
};
