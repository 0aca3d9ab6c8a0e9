/*
 * Gives the map its parts, scope by scope, through the Feature that MapDoor returns. The
 * application step tells the templates which types stand behind their names; the map steps find
 * the MapView in the active scene and add the sound model, the passing scenery and the payment
 * flights. Objects with work to do at the start are put in their scope and also entered in its
 * Starts, which keeps adding and starting apart. InstallMapViews needs the scene of the map to be
 * active already and throws when there is no MapView in it.
 */
#include "base/error.h"
#include "base/feature.h"
#include "base/starts.h"
#include "camera/camera_manager.h"
#include "map/map_audio_model.h"
#include "map/view/acts/act_container_view.h"
#include "map/view/acts/act_director_view.h"
#include "map/view/map_view.h"
#include "map/view/passing_scenery.h"
#include "map/view/payment_flights.h"
#include "map/view/placements/clickable_placement.h"
#include "map/view/places/big_wheel.h"
#include "map/view/places/customizable_state.h"
#include "map/view/places/restoration_container_view.h"
#include "map/view/places/restoration_look.h"
#include "map/view/places/van.h"
#include "map/view/scenery.h"
#include "platform/engine/scene/scenes.h"
#include "platform/engine/scene/templates.h"
#include "toolkit/view/scene_utils.h"

namespace {

void InstallMapParts(Scope& application) {
  Templates& templates = application.Get<Templates>();
  // The strings are the names that templates use for these types. They need not match the C++
  // names, as "since" for RestorationLook shows, so renaming a string means renaming it in the
  // templates too.
  templates.Register<MapView>("MapView");
  templates.Register<RestorationContainerView>("RestorationContainerView");
  templates.RegisterAttribute<RestorationLook>("since");
  templates.Register<Prop>("Prop");
  templates.RegisterAttribute<SleepsUnseen>("sleeps");
  templates.Register<ActRestorationCustomizableState>("ActRestorationCustomizableState");
  templates.RegisterAttribute<ActRestorationOptionView>("option");
  templates.RegisterAttribute<UntilActIsOver>("untilAct");
  templates.Register<Shade>("Shade");
  templates.Register<Van>("Van");
  templates.Register<BigWheel>("BigWheel");
  templates.Register<DuskAnzuClickablePlacementView>("DuskAnzuClickablePlacementView");

  templates.Register<ActContainerView>("ActContainerView");
  templates.RegisterAttribute<ActRestorationView>("restores");
  templates.RegisterAttribute<ActTimelineRestorationView>("timelineRestores");
  templates.RegisterAttribute<ActCutsceneAnimationView>("cutscene");
  templates.Register<ActStageView>("ActStageView");
  templates.Register<ActStageSpotView>("ActStageSpotView");
  templates.Register<ActCameraView>("ActCameraView");
  templates.Register<ActDirectorView>("ActDirectorView");
  templates.Register<ActCharacterView>("ActCharacterView");
}

void InstallMapViews(Scope& views) {
  MapView* view = FindRootObjectOfType<MapView>(views.Get<Scenes>().Active());
  if (!view) throw InvalidOperationError("the scene of the map has no MapView");
  views.AddExisting(*view);
  // Initialize takes an argument, hence the lambda. The camera manager is looked up when the start
  // runs, not while the scope is being filled.
  views.Get<Starts>().Add<MapView>(
      [](Scope& scope) { scope.Get<MapView>().Initialize(scope.Get<ICameraManager>()); });
}

void InstallMapModels(Scope& models) {
  models.Add<MapAudioModel>();
  models.Get<Starts>().Add<MapAudioModel>();
}

void InstallMapControllers(Scope& controllers) {
  controllers.Add<PassingScenery>();
  controllers.Get<Starts>().Add<PassingScenery>();
}

}  // namespace

Feature MapDoor() {
  return {.application = InstallMapParts,
          .mapViews = InstallMapViews,
          .mapModels = InstallMapModels,
          .mapControllers = InstallMapControllers,
          .mapUiControllers = [](Scope& map) { map.Add<PaymentFlights>(); }};
}
