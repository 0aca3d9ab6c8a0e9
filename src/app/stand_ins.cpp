#include "app/stand_ins.h"

#include "ads/ad_manager_initialization.h"
#include "ads/app_tracking_transparency.h"
#include "ads/local_notification_manager.h"
#include "ads/notification_permission_request.h"
#include "base/scope.h"
#include "devtools/game_vitals.h"

namespace {

struct NoAds : IAdManagerInitializationModel {
  Task<> Initialize() override { return Finished(); }
};

// Nobody tracks the player, so there is nothing to ask him.
struct NoTracking : IAppTrackingTransparencyModel {
  bool IsConsentDefined() const override { return true; }
  bool HasPermission() const override { return false; }
  void Initialize() override {}
  void ForceAskForPermission() override {}
};

struct NoNotifications : ILocalNotificationManager {
  void ScheduleAll() override {}
};

struct NoPermissionRequest : INotificationPermissionRequestModel {
  void AskForPermission() override {}
};

struct NoVitals : IGameVitalsManagerModel {
  int AverageBoardClosedFps() const override { return 0; }
  int AverageBoardOpenFps() const override { return 0; }
  float ReservedMemoryInMb() const override { return 0; }
  float AllocatedMemoryInMb() const override { return 0; }
};

}  // namespace

void InstallStandIns(Scope& application) {
  application.AddStandIn<NoAds, IAdManagerInitializationModel>();
  application.AddStandIn<NoTracking, IAppTrackingTransparencyModel>();
  application.AddStandIn<NoNotifications, ILocalNotificationManager>();
  application.AddStandIn<NoPermissionRequest, INotificationPermissionRequestModel>();
  application.AddStandIn<NoVitals, IGameVitalsManagerModel>();
}
