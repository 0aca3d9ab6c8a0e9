#include "ads/ad_event_tracker.h"
#include "ads/ad_manager.h"
#include "ads/ad_quantity_settings.h"
#include "ads/live_ops_event_notification_helper.h"
#include "ads/user_ad_override.h"
#include "base/error.h"
#include "base/feature.h"
#include "base/scope.h"

// The game has no network of ads yet.
namespace {

struct NoAdManager : IAdManager {
  IAdProvider& ActiveProvider() override { throw InvalidOperationError("nobody provides ads"); }
  Task<> Initialize(bool) override { return Finished(); }
  void LoadAllAds() override {}
  bool IsReady(AdType) const override { return false; }
  void ShowRewardedAd(AdType, const std::string&, std::function<void()>) override {}
  void UpdateLocalAnalyticsInstance(ILocalAdsAnalytics&) override {}
};

struct NoAdEventTracker : IAdEventTracker {
  void TrackEvent(std::string_view, const Data&) override {}
};

// Every player has the default settings.
struct NoUserAdOverride : IUserAdOverrideManagerModel {
  void Initialize() override {}
  UserAdOverrideProfile UserAdOverride() const override { return UserAdOverrideProfile::Default; }
  bool IsUserProfileDefined() const override { return true; }

  const SourceAdSettings* GetSourceAdOverriddenSettings(
      const SourceAdQuantitySettings& settings) const override {
    return settings.defaultAdSettings ? &*settings.defaultAdSettings : nullptr;
  }
  const EnergyAdSettings* GetEnergyAdOverriddenSettings(
      const EnergyAdQuantitySettings& settings) const override {
    return settings.defaultAdSettings ? &*settings.defaultAdSettings : nullptr;
  }
  const SaleRefreshAdSettings* GetSaleRefreshAdOverriddenSettings(
      const SaleRefreshAdQuantitySettings& settings) const override {
    return settings.defaultAdSettings ? &*settings.defaultAdSettings : nullptr;
  }
};

void InstallAdStandIns(Scope& application) {
  application.AddStandIn<NoAdManager, IAdManager>();
  application.AddStandIn<NoAdEventTracker, IAdEventTracker>();
  application.AddStandIn<NoUserAdOverride, IUserAdOverrideManagerModel>();
}

void InstallReminders(Scope& map) {
  map.Add<LiveOpsEventNotificationHelper>().As<ILiveOpsEventNotificationHelper>();
}

}  // namespace

Feature AdsDoor() { return {.application = InstallAdStandIns, .mapModels = InstallReminders}; }
