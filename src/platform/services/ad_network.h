#pragma once

#include <string>

#include "base/event.h"
#include "base/ordered_map.h"

// What the network says of an ad.
struct AdInfo {
  std::string adUnitIdentifier;
  double revenue = 0;  // in US dollars: promised when it is loaded, earned when it is shown
  std::string networkName;
  std::string placement;
};

struct AdErrorInfo {
  std::string message;
  int code = 0;

  std::string ToString() const { return message + " (" + std::to_string(code) + ")"; }
};

// What happens to ads, by the unit that they were loaded for. Always in a later frame than the call
// that led to it.
class IRewardedCallbacks {
 public:
  virtual ~IRewardedCallbacks() = default;

  Event<std::string, AdInfo> OnAdLoaded;
  Event<std::string, AdErrorInfo> OnAdLoadFailed;
  Event<std::string, AdInfo> OnAdDisplayed;
  Event<std::string, AdInfo> OnAdHidden;
  Event<std::string, AdErrorInfo> OnAdDisplayFailed;
  Event<std::string, AdInfo> OnAdRevenuePaid;
  Event<std::string, AdInfo> OnAdReceivedReward;
};

// Where the player is, as far as the form of consent has to know.
enum class UserGeography { Unknown, Gdpr, Other };

// A network of ads, or somebody who chooses between many.
class IMaxSDK : public IRewardedCallbacks {
 public:
  Event<bool> OnSdkInitialized;  // whether it can be used

  virtual void SetSdkKey(const std::string& key) = 0;
  virtual void SetUserId(const std::string& userId) = 0;
  virtual void InitializeSdk() = 0;
  virtual void LoadRewardedAd(const std::string& adUnit) = 0;
  virtual bool IsRewardedAdReady(const std::string& adUnit) const = 0;
  virtual void ShowRewardedAd(const std::string& adUnit) = 0;
  virtual void SetCreativeDebuggerEnabled(bool isEnabled) = 0;
  virtual void TrackEvent(const std::string& name,
                          const OrderedMap<std::string, std::string>& data) = 0;

  virtual UserGeography CurrentUserGeography() const = 0;
  virtual int GdprApplies() const = 0;  // what the form has stored: 1 yes, 0 no, -1 not asked
};
