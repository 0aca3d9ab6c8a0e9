/*
 * Wires the findings event into the program, one function for each scope that FindingsDoor names.
 * View templates go to the application, remote settings to the services, the product row to the
 * session, and models and screens to the map. The screen controllers are built from the models, so
 * the model step has to have run before them.
 */
#include "base/feature.h"
#include "config/add_settings.h"
#include "events/event_manager_model.h"
#include "events/findings/event_findings_fulfillment.h"
#include "events/findings/findings_event_badge_model.h"
#include "events/findings/view/findings_event_ui_controller.h"
#include "events/findings/view/findings_event_views.h"
#include "events/view/event_badge_ui.h"
#include "shop/bundles/bundle_iap_model.h"
#include "toolkit/view/view_registration.h"
#include "ui/view/persistent_ui_view.h"

// Shows the badge on the map.
class FindingsEventBadgeUIController : public EventBadgeUIController {
 public:
  FindingsEventBadgeUIController(FindingsEventBadgeModel& badge,
                                 const EventBadgeUIServices& services)
      : EventBadgeUIController(badge, "LostAndFound/FindingsEventBadgeUIView", services) {}
};

namespace {

void InstallLostAndFoundTags(Scope& application) {
  Templates& templates = application.Get<Templates>();
  templates.Register<FindingsEventUIView>("FindingsEventUIView");
  templates.Register<FindingsEventPackUIView>("FindingsEventPackUIView");
}

void InstallLostAndFoundSettings(Scope& services) {
  // The schedule and its mock share one settings type and differ only in the name they are read
  // under, so each needs its own line.
  AddSettings<RemoteFindingsEventScheduleCatalogSettings>(services);
  AddSettings<RemoteFindingsEventScheduleCatalogMockSettings>(services);
  AddSettings<RemoteFindingsEventBalanceCatalogSettings>(services);
  AddSettings<RemoteFindingsEventBalanceCycleSettings>(services);
}

void InstallBoxesForMoney(Scope& session) {
  // The fulfillment is only named as a type here; InstallLostAndFoundModels adds it to the map.
  session.Get<ProductRows>().Add<BundleIAPModel, EventFindingsFulfillment>(".scavengerhunt");
}

void InstallLostAndFoundModels(Scope& map) {
  map.Add<EventCatalogs<FindingsKind>>();
  map.Add<FindingsEventModel>().As<IEnergyInterceptor>();
  map.Add<EventFindingsFulfillment>();
  map.Add<FindingsEventBadgeModel>().WithExisting(map);
  AddEventKind<FindingsEventModel>(map);
  RegisterBadge<FindingsEventBadgeModel>(map);
}

void InstallLostAndFoundScreens(Scope& map) {
  // Registered lazily: the controller asks for this view at the first opening, not when the map
  // starts.
  RegisterComponentInResourcesLazy<FindingsEventUIView>(
      map, "LostAndFound/FindingsEventUIView",
      map.Get<PersistentUIView>().PopupsBehindTopbarContainer());
  AddStarted<FindingsEventUIController>(map);
  AddStarted<FindingsEventBadgeUIController>(map);
}

}  // namespace

Feature FindingsDoor() {
  return {.application = InstallLostAndFoundTags,
          .services = InstallLostAndFoundSettings,
          .session = InstallBoxesForMoney,
          .mapModels = InstallLostAndFoundModels,
          .mapUiControllers = InstallLostAndFoundScreens};
}
