#pragma once

#include "ads/ad_manager.h"
#include "ads/applovin_provider.h"

// Tells the provider of ads how the player gets on, if it is one that wants to know.
class ApplovinEventTrackHelper : public IAdEventTracker {
 public:
  explicit ApplovinEventTrackHelper(IAdManager& ads)
      : provider_(dynamic_cast<IAppLovinProvider*>(&ads.ActiveProvider())) {}

  void TrackEvent(std::string_view name, const Data& data) override {
    if (provider_) provider_->TrackEvent(name, data);
  }

 private:
  IAppLovinProvider* provider_;
};
