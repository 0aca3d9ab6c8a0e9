/*
 * Plugs the super charge button and popup into the application. View tags are registered at
 * application level, the shared UI model at map level and the controllers with their views at
 * screen level, so both controllers work on one model.
 */
#include "base/feature.h"
#include "base/starts.h"
#include "board_screen/board_view.h"
#include "board_screen/super_charge/super_charge_controllers.h"
#include "board_screen/super_charge/super_charge_ui_model.h"
#include "board_screen/super_charge/super_charge_views.h"
#include "toolkit/view/view_registration.h"
#include "ui/view/persistent_ui_view.h"

namespace {

void InstallSuperChargeTags(Scope& application) {
  Templates& templates = application.Get<Templates>();
  templates.Register<SuperChargeButtonUIView>("SuperChargeButtonUIView");
  templates.Register<SuperChargePopupUIView>("SuperChargePopupUIView");
}

// Adding the type to the scope and entering it in Starts are separate steps, and the model needs
// both.
void InstallSuperChargeUIModel(Scope& models) {
  models.Add<SuperChargeUIModel>();
  models.Get<Starts>().Add<SuperChargeUIModel>();
}

void InstallSuperChargeScreens(Scope& screens) {
  // Views are registered lazily, but their containers are fetched right here, so BoardView and
  // PersistentUIView must already be obtainable from this scope.
  RegisterComponentInResourcesLazy<SuperChargeButtonUIView>(
      screens, "SuperCharge/SuperChargeButton", screens.Get<BoardView>().SpecialButtonsContainer());
  RegisterComponentInResourcesLazy<SuperChargePopupUIView>(
      screens, "SuperCharge/SuperChargePopup",
      screens.Get<PersistentUIView>().FullScreenOverlayUIContainer());
  screens.Add<SuperChargeButtonUIController>();
  screens.Add<SuperChargePopupUIController>();

  Starts& starts = screens.Get<Starts>();
  starts.Add<SuperChargeButtonUIController>();
  starts.Add<SuperChargePopupUIController>();
}

}  // namespace

// Ties the three installers to their scopes; the later ones rely on types from the earlier ones.
Feature SuperChargeDoor() {
  return {.application = InstallSuperChargeTags,
          .mapModels = InstallSuperChargeUIModel,
          .mapUiControllers = InstallSuperChargeScreens};
}
