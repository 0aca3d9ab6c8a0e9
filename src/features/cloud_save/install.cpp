/*
 * Registers the parts of cloud saving with the program, one function for each scope that the
 * returned Feature names. The view classes go to the application, the link reader and the reports
 * to the services, and the choice between two saves to the session. What exists only with the map
 * is handed to the session's objects when the map joins.
 */
#include "ads/ad_manager.h"
#include "base/feature.h"
#include "base/starts.h"
#include "economy/gifts/remote_reward_model.h"
#include "economy/rewards/reward_manager.h"
#include "features/cloud_save/cloud_backup_manager.h"
#include "features/cloud_save/cloud_reports.h"
#include "features/cloud_save/cloud_save_deep_link_manager_model.h"
#include "features/cloud_save/deep_link_manager.h"
#include "features/cloud_save/view/cloud_save_controller.h"
#include "features/cloud_save/view/cloud_save_popup_ui_view.h"
#include "features/cloud_save/view/cloud_save_settings_ui_controller.h"
#include "progress/act_state.h"
#include "toolkit/view/view_registration.h"
#include "ui/priority_trigger_manager.h"
#include "ui/view/persistent_ui_view.h"

namespace {

void InstallTags(Scope& application) {
  Templates& templates = application.Get<Templates>();
  templates.Register<CloudSaveInfoUIView>("CloudSaveInfoUIView");
  templates.Register<CloudSavePopupUIView>("CloudSavePopupUIView");
  templates.Register<CloudSaveConfirmationPopupUIView>("CloudSaveConfirmationPopupUIView");
  templates.Register<CloudSaveSettingsUIView>("CloudSaveSettingsUIView");
}

void InstallServices(Scope& services) {
  services.Add<CloudReports>().As<ICloudStorageAnalytics>();
  // Kept out of the session, so that the last link and isAnswered are still there when a game
  // begins anew.
  services.Add<DeepLinkManager>();
  services.Get<Starts>().Add<DeepLinkManager>();
}

void InstallChoice(Scope& session) {
  const auto container = ContainerOf(&PersistentUIView::CloudSaveConflictContainer);
  AddLazyView<CloudSavePopupUIView>(session, "CloudSave/CloudSavePopupUIView", container);
  AddLazyView<CloudSaveConfirmationPopupUIView>(
      session, "CloudSave/CloudSaveConfirmationPopupUIView", container);
  session.Add<StandStill>();
  session.Add<CloudSaveModel>().As<IGameChoice>();
  session.Add<CloudSaveController>();
  session.Add<CloudBackupManager>();
  session.Add<CloudSaveSettingsUIModel>();
  session.Add<CloudSaveSettingsUIController>();
  session.Add<CloudSaveDeepLinkManagerModel>();

  // Adding a class does not list it among the Starts: of those added above, these three are.
  Starts& starts = session.Get<Starts>();
  starts.Add<CloudSaveModel>();
  starts.Add<CloudSaveSettingsUIModel>();
  starts.Add<CloudSaveDeepLinkManagerModel>();
}

void JoinMap(Scope& map) {
  // CloudSaveModel and its controller belong to the session and are built without rewards, ads or
  // acts. They get these here, from the map's scope, through calls of their own.
  map.Get<Starts>().Add<Joined<CloudSaveModel>>([](Scope& scope) {
    scope.Get<CloudSaveModel>().CountGains(scope.Get<RemoteRewardModel>(), scope.Get<IAdManager>(),
                                           scope.Get<IRewardManagerModel>());
    scope.Get<CloudSaveController>().JoinStory(scope.Get<IActState>(),
                                               scope.Get<IPriorityTriggerManager>());
  });
}

}  // namespace

Feature CloudSaveDoor() {
  return {.application = InstallTags,
          .services = InstallServices,
          .session = InstallChoice,
          .mapModels = JoinMap};
}
