/*
 * Registers the story feature in the scopes of the game: databases and view templates for the
 * application, settings for the services, then models and controllers for a map. The kinds of act
 * steps stand in one table, and the loops over it add their models, hand these to the director,
 * add their controllers and collect them in a list. What has to run once a map is there is queued
 * in Starts. The functions reach the rest of the program through StoryDoor alone, which hands them
 * over without calling them.
 */
#include "base/feature.h"
#include "base/starts.h"
#include "map/view/map_view.h"
#include "persistence/game_session_data.h"
#include "platform/engine/scene/templates.h"
#include "story/acts/act_data.h"
#include "story/acts/act_director_model.h"
#include "story/acts/act_manager_model.h"
#include "story/acts/act_step_kinds.h"
#include "story/acts/view/act_camera_controller.h"
#include "story/acts/view/act_character_direction_step_controller.h"
#include "story/acts/view/act_controller.h"
#include "story/acts/view/act_cutscene_step_controllers.h"
#include "story/acts/view/act_director_controller.h"
#include "story/acts/view/act_restoration_step_controller.h"
#include "story/acts/view/act_screen_step_controllers.h"
#include "story/acts/view/act_stage_controller.h"
#include "story/acts/view/transition_animation_controller.h"
#include "story/animatics/animatic_manager_model.h"
#include "story/animatics/view/animatic_controller.h"
#include "story/animatics/view/animatic_view.h"
#include "story/animatics/view/new_day_transition_controller.h"
#include "story/animatics/view/new_day_transition_view.h"
#include "story/companion/companion_model.h"
#include "story/companion/view/companion_controller.h"
#include "story/companion/view/companion_ui_view.h"
#include "story/cutscenes/timeline_animation_manager_model.h"
#include "story/cutscenes/view/timeline_animation_controller.h"
#include "story/cutscenes/view/timeline_animation_view.h"
#include "story/dialogs/dialog_manager_model.h"
#include "story/dialogs/view/dialog_controller.h"
#include "story/dialogs/view/dialog_view.h"
#include "story/story_settings.h"
#include "story/threads/sms_manager_model.h"
#include "story/threads/view/sms_background_database.h"
#include "story/threads/view/sms_controller.h"
#include "story/threads/view/sms_view.h"
#include "toolkit/resources_database.h"
#include "toolkit/view/view_registration.h"
#include "ui/view/persistent_ui_view.h"

namespace {

// Who plays one kind of step, and who shows it.
struct ActStepKind {
  // Plain function pointers are enough, as the lambdas below capture nothing. The table can
  // therefore be a compile-time constant, and no model or controller exists until a scope is
  // passed in.
  void (*addModel)(Scope&);
  void (*addController)(Scope&);
  BaseActStepModel& (*model)(Scope&);
  BaseActStepController& (*controller)(Scope&);
};

// Hides the two concrete types behind their base classes, so that one loop can treat the kinds
// alike. The scope is still asked for the exact type, so addModel must have run on it before model
// is called, and addController before controller.
template <class Model, class Controller>
constexpr ActStepKind kActStepKind = {
    [](Scope& scope) { scope.Add<Model>(); }, [](Scope& scope) { scope.Add<Controller>(); },
    [](Scope& scope) -> BaseActStepModel& { return scope.Get<Model>(); },
    [](Scope& scope) -> BaseActStepController& { return scope.Get<Controller>(); }};

// In the order in which they are cleaned up.
constexpr ActStepKind kActStepKinds[] = {
    kActStepKind<ActAnimaticStepModel, ActAnimaticStepController>,
    kActStepKind<ActCompanionStepModel, ActCompanionStepController>,
    kActStepKind<ActNewDayTransitionStepModel, ActNewDayTransitionStepController>,
    kActStepKind<ActSMSStepModel, ActSMSStepController>,
    kActStepKind<ActTimelineAnimationStepModel, ActTimelineAnimationStepController>,
    kActStepKind<ActTutorialStepModel, ActTutorialStepController>,
    kActStepKind<ActRestorationStepModel, ActRestorationStepController>,
    kActStepKind<ActCharacterDirectionStepModel, ActCharacterDirectionStepController>,
    kActStepKind<ActCutsceneAnimationStepModel, ActCutsceneAnimationStepController>,
};

// The templates go by the given string and not by the name of the type: NamePlate, for one, is
// registered as "NamePlateView". A renamed class must therefore keep its string.
void InstallStoryParts(Scope& application) {
  AddDatabase<AnimaticTimelineAssetDatabase>(application);
  AddDatabase<SMSBackgroundDatabase>(application);

  Templates& templates = application.Get<Templates>();
  templates.Register<AnimaticView>("AnimaticView");
  templates.Register<ChapterTransitionView>("ChapterTransitionView");
  templates.Register<CompanionSprite>("CompanionSprite");
  templates.Register<CompanionUIView>("CompanionUIView");
  templates.Register<DialogView>("DialogView");
  templates.Register<NamePlate>("NamePlateView");
  templates.Register<NewDayTransitionView>("NewDayTransitionView");
  templates.Register<SMSBubbleView>("SMSBubbleView");
  templates.Register<SMSView>("SMSView");
  templates.Register<TimelineAnimationView>("TimelineAnimationView");
  templates.Register<TransitionAnimationView>("TransitionAnimationView");
}

void InstallActModels(Scope& models) {
  GameSessionData& save = models.Get<GameSessionData>();
  // Both pointers are followed here, so the save must already hold its act data when the models
  // are installed.
  models.AddExisting(*save.actManagerData);
  models.AddExisting(*save.actDirectorData);
  // The models are also offered under their interfaces, so that code which needs just the act's
  // state or records can ask for IActState or IActRecords without knowing the class.
  models.Add<ActDirectorModel>().As<IActState>();
  models.Add<ActManagerModel>().As<IActManagerModel>().As<IActRecords>();
  for (const ActStepKind& kind : kActStepKinds) kind.addModel(models);

  Starts& starts = models.Get<Starts>();
  // The steps lead to the lessons, which ask the director.
  starts.Add<Joined<ActDirectorModel>>([](Scope& map) {
    // Handing over the step models is put off until the start instead of being passed to the
    // director's constructor, because that would close a circle: director, steps, lessons,
    // director. The order of the table is the order in which the director receives them.
    for (const ActStepKind& kind : kActStepKinds) {
      map.Get<ActDirectorModel>().AddStepModel(kind.model(map));
    }
  });
  starts.Add<ActManagerModel>();
  // Restoring the schedule is a start of its own, marked Late, beside the plain start of the same
  // model. Keep the two apart: the schedule is not restored as part of the model's own start.
  starts.Add<Late<ActManagerModel>>(
      [](Scope& map) { map.Get<ActManagerModel>().RestoreSchedule(); });
}

void InstallStoryModels(Scope& models) {
  InstallActModels(models);
  models.Add<AnimaticManagerModel>();
  models.Add<CompanionModel>();
  models.Add<DialogManagerModel>();
  models.Add<SMSManagerModel>();
  models.Add<TimelineAnimationManagerModel>();
  models.Get<Starts>().Add<TimelineAnimationManagerModel>();
}

void InstallActControllers(Scope& controllers) {
  // Unlike the screens of the story, this view hangs in the world of the map, so MapView must be
  // available from the scope as soon as this function runs.
  RegisterComponentInResourcesLazy<TransitionAnimationView>(
      controllers, "Story/TransitionAnimationView", controllers.Get<MapView>().World());
  controllers.Add<TransitionAnimationController>();
  controllers.Add<ActCameraController>();
  controllers.Add<ActStageController>();

  controllers.Add<ActStepContext>();
  // Runs over the same table as the models do, so a kind cannot have a model without a controller.
  // A new kind of step needs one more row there and nothing here.
  for (const ActStepKind& kind : kActStepKinds) kind.addController(controllers);
  // The list holds the addresses of controllers that the scope hands out by reference; it does not
  // own them. It is filled when the list is made, in the order of the table, so the first entry is
  // the controller for animatic steps.
  controllers.AddMadeBy<ActStepControllers>([](Scope& map) {
    auto steps = std::make_unique<ActStepControllers>();
    for (const ActStepKind& kind : kActStepKinds) steps->push_back(&kind.controller(map));
    return steps;
  });

  controllers.Add<ActDirectorController>();
  controllers.Add<ActController>();
  controllers.Get<Starts>().Add<ActController>();
}

// Registers a screen's view, its controller and the controller's start together. The view is
// registered lazily under the given parent, and the controller comes after it.
template <class Controller, class ScreenView>
void AddStoryScreen(Scope& controllers, const char* viewTemplate, Object& parent) {
  RegisterComponentInResourcesLazy<ScreenView>(controllers, viewTemplate, parent);
  controllers.Add<Controller>();
  controllers.Get<Starts>().Add<Controller>();
}

void InstallStoryControllers(Scope& controllers) {
  const PersistentUIView& ui = controllers.Get<PersistentUIView>();
  Object& root = ui.GetObject();
  AddStoryScreen<AnimaticController, AnimaticView>(controllers, "Story/AnimaticView", root);
  AddStoryScreen<CompanionController, CompanionUIView>(controllers, "Story/CompanionUIView", root);
  AddStoryScreen<SMSController, SMSView>(controllers, "Story/SMSView", root);
  AddStoryScreen<NewDayTransitionController, NewDayTransitionView>(
      controllers, "Story/NewDayTransitionView", root);
  // The dialog box goes into the full-screen container, while the four screens above are put
  // directly under the root of the lasting UI.
  AddStoryScreen<DialogController, DialogView>(controllers, "Story/DialogView",
                                               ui.FullScreenUIContainer());
  // DialogController takes this by reference in its constructor, so it must stay registered in the
  // same set of controllers even though it is added later. It has no start of its own here.
  controllers.Add<TypewriterController>();
  controllers.Add<TimelineAnimationController>();
  controllers.Get<Starts>().Add<TimelineAnimationController>();
  InstallActControllers(controllers);
}

}  // namespace

// The field names say which scope each function is for. The map's models and controllers are kept
// apart, so the controllers can ask their scope for models such as DialogManagerModel.
Feature StoryDoor() {
  return {.application = InstallStoryParts,
          .services = AddStorySettings,
          .mapModels = InstallStoryModels,
          .mapControllers = InstallStoryControllers};
}
