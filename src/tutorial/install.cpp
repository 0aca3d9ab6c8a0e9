/*
 * Wires the tutorial into the game's scopes in four stages: template tags for the application,
 * remote settings for the services, then models and screens for a map. TutorialDoor hands the four
 * functions out as a Feature. The screens build on the models, and both stages enter into Starts
 * what is to be started with the map, among it the controller that becomes the stage of the
 * manager model.
 */
#include "base/feature.h"
#include "base/scope.h"
#include "base/starts.h"
#include "config/add_settings.h"
#include "config/remote_facade.h"
#include "persistence/game_session_data.h"
#include "toolkit/view/view_registration.h"
#include "tutorial/triggers/tutorial_trigger_model.h"
#include "tutorial/tutorial_manager_data.h"
#include "tutorial/tutorial_manager_model.h"
#include "tutorial/tutorial_progress.h"
#include "tutorial/view/how_to_play/how_to_play_screen.h"
#include "tutorial/view/sub_steps/almanac_sub_steps.h"
#include "tutorial/view/sub_steps/purchase_sub_steps.h"
#include "tutorial/view/tutorial_controller.h"
#include "tutorial/view/tutorial_view.h"
#include "ui/view/persistent_ui_view.h"

namespace {

void InstallTutorialTags(Scope& application) {
  Templates& templates = application.Get<Templates>();
  // The tags have to be known before a template that uses them is made; the views of
  // InstallTutorialScreens rely on that.
  templates.Register<HowToPlayScreenUIView>("HowToPlayScreenUIView");
  templates.Register<TutorialDimmer>("TutorialDimmer");
  templates.Register<TutorialItemProgressionDialogView>("TutorialItemProgressionDialogView");
  templates.Register<TutorialView>("TutorialView");
}

void InstallTutorialSettings(Scope& services) {
  AddSettings<RemoteFacade<TutorialCatalogSettings, "tutorialCatalogSettings">>(services);
  AddSettings<RemoteFacade<TutorialTriggerCatalogSettings, "tutorialTriggerSettings">>(services);
}

void InstallTutorialModels(Scope& map) {
  map.AddExisting(map.Get<GameSessionData>().tutorial.OrNew());
  map.Add<TutorialStepStateProvider>().As<ITutorialStepStateProvider>();
  // One object stands behind both interfaces, so lessons and hints work on the same state.
  map.Add<TutorialManagerModel>().As<ILessonPlayer>().As<ILessonHints>();
  map.Add<TutorialBoardLocator>();
  map.Add<TutorialTrackers>().As<ITutorialTrackers>();
  map.Add<TutorialTriggerModel>();
  map.Get<Starts>().Add<TutorialTriggerModel>();
}

void InstallTutorialScreens(Scope& map) {
  const PersistentUIView& ui = map.Get<PersistentUIView>();
  // The capture is bound to the view itself and not to the local name, so it may be used after
  // this function has returned, as long as the PersistentUIView lives.
  AddShownView<TutorialView>(map, "Tutorial/TutorialView",
                             [&ui](Scope&) -> Object& { return ui.GetObject(); });
  map.Add<TutorialOverlay>();
  map.Add<TutorialPointer>();
  map.Add<TutorialUIManager>();
  map.Add<SubStepTools>();
  map.Add<PurchaseTools>();
  map.Add<AlmanacTools>();
  // Made by hand, because the constructor takes the scope itself.
  map.AddMadeBy<TutorialController>(
      [](Scope& screens) { return std::make_unique<TutorialController>(screens); });
  // The screen is made when it is first read, so a map in which nobody reads it does without it.
  RegisterComponentInResourcesLazy<HowToPlayScreenUIView>(map, "Tutorial/HowToPlayScreenUIView",
                                                          ui.FullScreenOverlayUIContainer());
  map.Add<HowToPlayScreenUIController>();

  Starts& starts = map.Get<Starts>();
  starts.Add<HowToPlayScreenUIController>();
  // Asking for the controller here makes sure that it exists before the model gets it as its
  // stage.
  starts.Add<TutorialController>([](Scope& screens) {
    screens.Get<TutorialManagerModel>().EnterStage(screens.Get<TutorialController>());
  });
  // The counterpart of EnterStage. It asks for the model alone, so leaving does not need the
  // controller any more.
  starts.Add<Ended<TutorialController>>(
      [](Scope& models) { models.Get<TutorialManagerModel>().LeaveStage(); });
}

}  // namespace

Feature TutorialDoor() {
  return {.application = InstallTutorialTags,
          .services = InstallTutorialSettings,
          .mapModels = InstallTutorialModels,
          .mapUiControllers = InstallTutorialScreens};
}
