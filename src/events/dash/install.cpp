/*
 * Puts the dash event together in four steps, which DashDoor hands back as one Feature. They cover
 * view templates with the skin database, remote settings, models, and screens. The later steps
 * build on the earlier ones: the badge controller, for one, takes the badge model that the model
 * step adds. The controller class here is the only behaviour in the file, and it keeps the badge
 * up to date when claimable rewards change.
 */
#include "base/feature.h"
#include "config/add_settings.h"
#include "events/dash/dash_event_badge_model.h"
#include "events/dash/dash_event_collectibles.h"
#include "events/dash/view/dash_event_popups.h"
#include "events/dash/view/dash_event_reward_track_ui_controller.h"
#include "events/dash/view/dash_event_unique_order_ui_controller.h"
#include "events/dash/view/dash_event_views.h"
#include "events/event_manager_model.h"
#include "events/view/event_badge_ui.h"
#include "toolkit/resources_database.h"
#include "toolkit/view/view_registration.h"
#include "ui/view/persistent_ui_view.h"

// Shows the badge on the map.
class DashEventBadgeUIController : public EventBadgeUIController {
 public:
  // The badge is kept a second time under its own type, since Weekend() is declared there.
  DashEventBadgeUIController(DashEventBadgeModel& badge, const EventBadgeUIServices& services)
      : EventBadgeUIController(badge, "Clover/DashEventBadgeUIView", services), badge_(badge) {}

  void Initialize() {
    EventBadgeUIController::Initialize();
    // The notification depends on claimable rewards as well as on the status, so a change in them
    // has to refresh the view.
    claims_ = badge_.Weekend().OnClaimableRewardsUpdated.Subscribe([this] { SyncView(); });
  }

 private:
  DashEventBadgeModel& badge_;
  // Held as a member because the callback captures this and must not outlast the controller.
  Subscription claims_;
};

namespace {

void InstallCloverTags(Scope& application) {
  Templates& templates = application.Get<Templates>();
  templates.Register<DashEventPreviewUIView>("DashEventPreviewUIView");
  templates.Register<DashEventStartUIView>("DashEventStartUIView");
  templates.Register<DashEventRewardTrackUIView>("DashEventRewardTrackUIView");
  templates.Register<DashEventPointsEntryUIView>("DashEventPointsEntryUIView");
  templates.Register<DashEventUniqueOrderView>("DashEventUniqueOrderView");
  AddDatabase<DashEventSkinDatabase>(application);
}

void InstallCloverSettings(Scope& services) {
  // The real and the mock schedules are both registered, so either can be asked for; DashKind
  // names the switch between them.
  AddSettings<RemoteDashEventScheduleCatalogSettings>(services);
  AddSettings<RemoteDashEventScheduleCatalogMockSettings>(services);
  AddSettings<RemoteDashEventBalanceCatalogSettings>(services);
  AddSettings<RemoteDashEventOrderCollectibleSettings>(services);
}

void InstallCloverModels(Scope& map) {
  map.Add<EventCatalogs<DashKind>>();
  map.Add<DashEventModel>();
  // Offered under the interface, so code that asks for IEventCollectibles need not know about the
  // dash event.
  map.Add<DashEventCollectibles>().As<IEventCollectibles>().WithExisting(map);
  map.Add<DashEventBadgeModel>().WithExisting(map);
  AddEventKind<DashEventModel>(map);
  RegisterBadge<DashEventBadgeModel>(map);
}

void InstallCloverScreens(Scope& map) {
  // The three popups share this container as their parent.
  Object& screens = map.Get<PersistentUIView>().PopupsContainer();
  RegisterComponentInResourcesLazy<DashEventPreviewUIView>(map, "Clover/DashEventPreviewUIView",
                                                           screens);
  RegisterComponentInResourcesLazy<DashEventStartUIView>(map, "Clover/DashEventStartUIView",
                                                         screens);
  RegisterComponentInResourcesLazy<DashEventRewardTrackUIView>(
      map, "Clover/DashEventRewardTrackUIView", screens);
  // Added ahead of the controllers, so it is already in the scope when one of them asks for it.
  map.Add<DashEventWords>();
  AddStarted<DashEventPreviewUIController>(map);
  AddStarted<DashEventBadgeUIController>(map);
  AddStarted<DashEventStartUIController>(map);
  AddStarted<DashEventUniqueOrderUIController>(map);
  AddStarted<DashEventRewardTrackUIController>(map);
}

}  // namespace

Feature DashDoor() {
  // C++ requires these initializers to follow the order in which Feature declares its members.
  return {.application = InstallCloverTags,
          .services = InstallCloverSettings,
          .mapModels = InstallCloverModels,
          .mapUiControllers = InstallCloverScreens};
}
