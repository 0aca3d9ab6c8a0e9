#include "ads/ad_quantity_settings.h"
#include "ads/applovin_event_track_helper.h"
#include "ads/live_ops_event_notification_helper.h"
#include "ads/push_notification_manager.h"
#include "ads/user_ad_override.h"
#include "base/feature.h"
#include "base/scope.h"

// The game has no network of ads yet.
namespace {

struct NoAdProvider : IAdProvider {
  std::string Name() const override { return "nobody"; }
  bool IsShowing() const override { return false; }
  Task<> Initialize() override { return Finished(); }
  void LoadAllAds() override {}
  void ShowAd(const std::string&, std::function<void()>, AdType) override {}
  void PruneAllExpiredAds(bool) override {}
  bool IsReady(AdType) const override { return false; }
};

struct NoAdManager : IAdManager {
  NoAdProvider provider;
  IAdProvider& ActiveProvider() override { return provider; }
  Task<> Initialize(bool) override { return Finished(); }
  void LoadAllAds() override {}
  bool IsReady(AdType) const override { return false; }
  void ShowRewardedAd(AdType, const std::string&, std::function<void()>) override {}
  void UpdateLocalAnalyticsInstance(ILocalAdsAnalytics&) override {}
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
  application.AddStandIn<NoUserAdOverride, IUserAdOverrideManagerModel>();
}

void InstallReminders(Scope& map) {
  map.Add<LiveOpsEventNotificationHelper>().As<ILiveOpsEventNotificationHelper>();
}

}  // namespace

Feature AdsDoor() {
  return {
      .application = InstallAdStandIns,
      .services =
          [](Scope& services) { services.Add<ApplovinEventTrackHelper>().As<IAdEventTracker>(); },
      .session = [](Scope& session) { session.Add<PushNotificationManager>(); },
      .mapModels = InstallReminders};
}
