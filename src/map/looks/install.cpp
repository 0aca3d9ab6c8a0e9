/*
 * Brings the choosing of looks into the application and the map. Databases, templates and the
 * remote catalog settings go into the wider scopes; the map's scopes get the model, the controller
 * with its view, and the markers with their controllers. The model works on the customization data
 * of the game session, so that session has to be there before InstallLookModels runs.
 */
#include "base/feature.h"
#include "base/starts.h"
#include "config/add_settings.h"
#include "config/remote_facade.h"
#include "map/looks/restoration_customization_data.h"
#include "map/looks/restoration_customization_model.h"
#include "map/view/looks/customization_database.h"
#include "map/view/looks/marker_spacing.h"
#include "map/view/looks/restoration_customization_controller.h"
#include "map/view/looks/restoration_customization_view.h"
#include "map/view/looks/restoration_item_move_controller.h"
#include "map/view/looks/restoration_selection_manager.h"
#include "map/view/looks/restoration_selection_view.h"
#include "persistence/game_session_data.h"
#include "toolkit/resources_database.h"
#include "toolkit/view/view_registration.h"
#include "ui/view/persistent_ui_view.h"

namespace {

using RemoteRestorationCatalogSettings =
    RemoteFacade<RestorationCatalogSettings, "restorationCustomizationSettings">;

void InstallLookParts(Scope& application) {
  AddDatabase<CustomizationDatabase>(application);
  AddDatabase<RestorationPivotSpacingDatabase>(application);

  Templates& templates = application.Get<Templates>();
  templates.Register<RestorationCustomizationUIView>("RestorationCustomizationUIView");
  templates.Register<RestorationCustomizationButtonUIElement>("LookOption");
  templates.Register<RestorationSelectionUIView>("RestorationSelectionUIView");
  templates.Register<BaseWorldUIView>("WorldMarker");
}

void InstallLookModels(Scope& map) {
  // The model keeps a reference to this object and no copy, so purchases and counts land directly
  // in the session's data. The pointer is followed here, so it must be set by now, and the data
  // must outlive the model.
  map.Add<RestorationCustomizationModel>().WithExisting(
      *map.Get<GameSessionData>().restorationCustomizationData);
  map.Get<Starts>().Add<RestorationCustomizationModel>();
}

void InstallLookChooser(Scope& map) {
  // The view is placed under the object of the persistent UI, which therefore has to be in reach
  // of this scope first.
  RegisterComponentInResourcesLazy<RestorationCustomizationUIView>(
      map, "Looks/RestorationCustomizationUIView", map.Get<PersistentUIView>().GetObject());
  map.Add<RestorationCustomizationController>();
  map.Get<Starts>().Add<RestorationCustomizationController>();
}

void InstallLookMarkers(Scope& map) {
  map.Add<RestorationSelectionWorldUIManager>();
  map.Add<RestorationItemMoveController>();
  map.Get<Starts>().Add<RestorationSelectionWorldUIManager>();
  map.Get<Starts>().Add<RestorationItemMoveController>();
}

}  // namespace

Feature LooksDoor() {
  return {.application = InstallLookParts,
          .services = AddSettings<RemoteRestorationCatalogSettings>,
          .mapModels = InstallLookModels,
          .mapControllers = InstallLookChooser,
          .mapUiControllers = InstallLookMarkers};
}
