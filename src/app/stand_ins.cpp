#include "app/stand_ins.h"

#include "ads/ad_manager_initialization.h"
#include "ads/app_tracking_transparency.h"
#include "ads/local_notification_manager.h"
#include "analytics/player_wallet_analytics_model.h"
#include "base/log.h"
#include "base/scope.h"
#include "devtools/game_vitals.h"
#include "economy/super_charge_analytics_model.h"
#include "features/game_settings_model.h"
#include "ui/popup_manager.h"

namespace {

// Says once that it is one.
template <class I>
struct Quiet : I {
  Quiet() { LogInfo("{} is not built yet", NameOf<I>()); }
};

struct NoAds : Quiet<IAdManagerInitializationModel> {
  Task<> Initialize() override { return Finished(); }
};

// Nobody tracks the player, so there is nothing to ask him.
struct NoTracking : Quiet<IAppTrackingTransparencyModel> {
  bool IsConsentDefined() const override { return true; }
  bool HasPermission() const override { return false; }
  void Initialize() override {}
  void ForceAskForPermission() override {}
};

struct NoNotifications : Quiet<ILocalNotificationManager> {
  void ScheduleAll() override {}
};

struct NoWalletAnalytics : Quiet<IPlayerWalletAnalyticsModel> {
  void SendAnalytics() override {}
};

struct NoSuperChargeAnalytics : Quiet<ISuperChargeAnalyticsModel> {
  void SendSourceTapsAnalytics() override {}
};

struct NoVitals : Quiet<IGameVitalsManagerModel> {
  int AverageBoardClosedFps() const override { return 0; }
  int AverageBoardOpenFps() const override { return 0; }
  float ReservedMemoryInMb() const override { return 0; }
  float AllocatedMemoryInMb() const override { return 0; }
};

struct LoggedPopups : Quiet<IPopupManager> {
  void DisplayAlert(const std::string& title, const std::string& description, std::function<void()>,
                    const std::string&, int) override {
    LogWarning("{}: {}", title, description);
  }
};

// The window shows each picture as soon as it is drawn.
struct FixedDisplay : Quiet<IDisplay> {
  void Apply(const DisplaySettings&) override {}
};

}  // namespace

void InstallStandIns(Scope& application) {
  application.Add<NoAds>().As<IAdManagerInitializationModel>();
  application.Add<NoTracking>().As<IAppTrackingTransparencyModel>();
  application.Add<NoNotifications>().As<ILocalNotificationManager>();
  application.Add<NoWalletAnalytics>().As<IPlayerWalletAnalyticsModel>();
  application.Add<NoSuperChargeAnalytics>().As<ISuperChargeAnalyticsModel>();
  application.Add<NoVitals>().As<IGameVitalsManagerModel>();
  application.Add<LoggedPopups>().As<IPopupManager>();
  application.Add<FixedDisplay>().As<IDisplay>();
}
