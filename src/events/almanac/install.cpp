/*
 * Plugs the event into the application through a set of installers, one for each scope or stage
 * that Feature names. Templates and databases go into the application, the settings into the
 * services and the product row into the session. The map gets its models from one installer and
 * its views and controllers from another. AlmanacDoor hands them all out and is the one function
 * here visible from outside.
 */
#include "base/feature.h"
#include "config/add_settings.h"
#include "events/almanac/almanac_badge_models.h"
#include "events/almanac/editions.h"
#include "events/almanac/event_premium_pass_fulfillment.h"
#include "events/almanac/view/almanac_badges.h"
#include "events/almanac/view/almanac_popups.h"
#include "events/almanac/view/almanac_views.h"
#include "events/almanac/view/earned_points_ui_controller.h"
#include "events/almanac/view/editions_ui.h"
#include "events/almanac/view/energy_ticket_ui.h"
#include "events/almanac/view/medal_move_controller.h"
#include "events/almanac/view/missions_database.h"
#include "events/almanac/view/reward_track_ui_controller.h"
#include "events/almanac/view/season_looks.h"
#include "events/event_manager_model.h"
#include "shop/bundles/bundle_iap_model.h"
#include "toolkit/resources_database.h"
#include "toolkit/view/view_registration.h"
#include "ui/view/persistent_ui_view.h"

namespace {

// Pairs view classes with the names they are registered under. A name need not equal its class,
// and one class may have several names.
void InstallAlmanacTags(Scope& application) {
  Templates& templates = application.Get<Templates>();
  templates.Register<ZidezadePassEventIconBoxUIView>("ZidezadePassEventIconBoxUIView");
  templates.Register<ZidezadePassEventPointsEntryUIView>("ZidezadePassEventPointsEntryUIView");
  templates.Register<ZidezadePassMissionCardUIView>("ZidezadePassMissionCardUIView");
  // The monthly card uses the same class as the daily one, so a change to that class affects both.
  templates.Register<ZidezadePassMissionCardUIView>("MonthlyMissionCard");
  templates.Register<ZidezadePassEmptyMissionCardUIView>("ZidezadePassEmptyMissionCardUIView");
  templates.Register<ZidezadePassEventRewardTrackUIView>("ZidezadePassEventRewardTrackUIView");
  templates.Register<ZidezadePassEventPreviewUIView>("ZidezadePassEventPreviewUIView");
  templates.Register<ZidezadePassEventStartUIView>("ZidezadePassEventStartUIView");
  templates.Register<ZidezadePassEventEndUIView>("ZidezadePassEventEndUIView");
  templates.Register<ZidezadePassEarnedPointsUIView>("ZidezadePassEarnedPointsUIView");
  templates.Register<ZidezadePassEventBadgeUIView>("ZidezadePassEventBadgeUIView");
  templates.Register<ZidezadePassEventStandardIAPUIView>("ZidezadePassEventStandardIAPUIView");
  templates.Register<ZidezadePassEventVariantIAPUIView>("ZidezadePassEventVariantIAPUIView");
  templates.Register<EnergyTicketUIView>("EnergyTicketUIView");
  // A second name for the badge class registered above, this time for the board.
  templates.Register<ZidezadePassEventBadgeUIView>("BoardZidezadePassEventBadgeUIView");
  AddDatabase<ZidezadePassEventSkinDatabase>(application);
  AddDatabase<BadgeIconDatabase>(application);
  AddDatabase<ZidezadePassMissionsDatabase>(application);
}

// The schedule is added twice, as the regular and the mock settings. Both have the same structure
// and differ in the key they are read from.
void InstallAlmanacSettings(Scope& services) {
  AddSettings<RemoteZidezadePassEventScheduleCatalogSettings>(services);
  AddSettings<RemoteZidezadePassEventScheduleCatalogMockSettings>(services);
  AddSettings<RemoteZidezadePassEventBalanceCatalogSettings>(services);
  AddSettings<RemoteZidezadePassEventBadgeSettings>(services);
}

// The row is added once for the session and names the payout by its type; the payout itself is
// added to each map by InstallAlmanacModels.
void InstallEditions(Scope& session) {
  session.Get<ProductRows>().Add<BundleIAPModel, EventPremiumPassFulfillment>(
      ".seasonpass.goldenticket");
}

// The editions and the payout hold the event model by reference, so it must live at least as long
// as they do. That is why they share the map's scope with it.
void InstallAlmanacModels(Scope& map) {
  map.Add<ZidezadePassEventMissionsModel>();
  map.Add<EventCatalogs<AlmanacKind>>();
  map.Add<ZidezadePassEventModel>();
  map.Add<ZidezadePassEditions>();
  map.Add<EventPremiumPassFulfillment>();
  map.Add<ZidezadePassEventBadgeModel>().WithExisting(map);
  map.Add<BoardZidezadePassEventBadgeModel>().WithExisting(map);
  AddEventKind<ZidezadePassEventModel>(map);
  // A badge takes two steps, being added above as a model and registered here. A new one needs
  // both.
  RegisterBadge<ZidezadePassEventBadgeModel>(map);
  RegisterBadge<BoardZidezadePassEventBadgeModel>(map);
}

void InstallAlmanacScreens(Scope& map) {
  // The view type travels as an empty std::type_identity argument, because a lambda's template
  // parameter cannot be given in angle brackets in a plain call. The views added through it get
  // the popups container as their parent.
  const auto add = [&map]<class View>(std::type_identity<View>, const char* name) {
    RegisterComponentInResourcesLazy<View>(map, name,
                                           map.Get<PersistentUIView>().PopupsContainer());
  };
  add(std::type_identity<ZidezadePassEventPreviewUIView>(),
      "Almanac/ZidezadePassEventPreviewUIView");
  add(std::type_identity<ZidezadePassEventStartUIView>(), "Almanac/ZidezadePassEventStartUIView");
  add(std::type_identity<ZidezadePassEventRewardTrackUIView>(),
      "Almanac/ZidezadePassEventRewardTrackUIView");
  add(std::type_identity<ZidezadePassEventEndUIView>(), "Almanac/ZidezadePassEventEndUIView");
  add(std::type_identity<ZidezadePassEarnedPointsUIView>(),
      "Almanac/ZidezadePassEarnedPointsUIView");

  add(std::type_identity<ZidezadePassEventStandardIAPUIView>(),
      "Almanac/ZidezadePassEventStandardIAPUIView");
  add(std::type_identity<ZidezadePassEventVariantIAPUIView>(),
      "Almanac/ZidezadePassEventVariantIAPUIView");

  // These two are helpers and are merely added, whereas the controllers below go through
  // AddStarted.
  map.Add<MissionCardWriter>();
  map.Add<SeasonWords>();
  AddStarted<ZidezadePassMedalMoveController>(map);
  AddStarted<ZidezadePassEventIAPManagerController>(map);
  AddStarted<EnergyTicketUIController>(map);
  AddStarted<ZidezadePassEventPreviewUIController>(map);
  AddStarted<ZidezadePassEventStartUIController>(map);
  AddStarted<ZidezadePassEventRewardTrackUIController>(map);
  AddStarted<ZidezadePassEventBadgeUIController>(map);
  // The board's badge has a controller of its own, although its view class is the same as that of
  // the other badge.
  AddStarted<BoardZidezadePassEventBadgeUIController>(map);
  AddStarted<ZidezadePassEventEndUIController>(map);
  AddStarted<ZidezadePassEarnedPointsUIController>(map);
}

}  // namespace

// Designated initializers must follow the order in which Feature declares its members, so a new
// hook has to be put in its proper place.
Feature AlmanacDoor() {
  return {.application = InstallAlmanacTags,
          .services = InstallAlmanacSettings,
          .session = InstallEditions,
          .mapModels = InstallAlmanacModels,
          .mapUiControllers = InstallAlmanacScreens};
}
