/*
 * Wires a shop section and a placement controller for ads into the game through one Feature. The
 * view is registered as a template with the application, the settings join the services, and
 * InstallBoards adds the controllers and the section's row to the UI scope of a map.
 */
#include "base/feature.h"
#include "base/starts.h"
#include "config/add_settings.h"
#include "shop/notice_boards/ad_placement_controller.h"
#include "shop/notice_boards/ad_section.h"

static void InstallBoards(Scope& map) {
  map.Add<DuskAnzuAdPlacementController>();
  map.Get<Starts>().Add<DuskAnzuAdPlacementController>();
  map.Add<ShopAnzuAdSectionController>();
  map.Get<ShopSectionRows>().Add<AnzuGameAdSectionView, ShopAnzuAdSectionController>(
      map, ShopSection::ShopIngameAnzuAd, "Shop/AnzuGameAdSectionView");
}

Feature NoticeBoardsDoor() {
  return {
      .application =
          [](Scope& application) {
            application.Get<Templates>().Register<AnzuGameAdSectionView>("AnzuGameAdSectionView");
          },
      .services = AddSettings<RemoteAnzuPlacementSettings>,
      .mapUiControllers = InstallBoards};
}
