/*
 * Wires the choices feature into the scopes of the game: view templates for the application,
 * remote settings for the services, and model and popup for each map. The popup controller depends
 * on the model through its interface, and both get their start through Starts.
 */
#include "base/feature.h"
#include "base/starts.h"
#include "config/add_settings.h"
#include "config/remote_facade.h"
#include "persistence/game_context_data.h"
#include "platform/engine/scene/templates.h"
#include "quests/choices/choices_manager_model.h"
#include "quests/choices/view/choices_popup_ui_controller.h"
#include "quests/choices/view/choices_popup_ui_view.h"
#include "quests/choices/view/quest_day_element_choice_indicator.h"
#include "toolkit/view/view_registration.h"
#include "ui/view/persistent_ui_view.h"

namespace {

void InstallChoicesParts(Scope& application) {
  Templates& templates = application.Get<Templates>();
  templates.Register<ChoicesPopupUIView>("ChoicesPopupUIView");
  templates.Register<ChoicesRewardEntryView>("ChoicesRewardEntryView");
  templates.Register<QuestDayElementChoiceIndicator>("QuestDayElementChoiceIndicator");
}

void InstallChoicesModels(Scope& models) {
  // The record belongs to the game context and is dereferenced here, so it must exist before this
  // runs.
  models.AddExisting(*models.Get<GameContextData>().choicesManagerData);
  models.Add<ChoicesManagerModel>().As<IChoicesManagerModel>();
  // The start is listed under the interface, but Initialize belongs to the concrete class, hence
  // the lambda.
  models.Get<Starts>().Add<IChoicesManagerModel>(
      [](Scope& map) { map.Get<ChoicesManagerModel>().Initialize(); });
}

void InstallChoicesPopup(Scope& map) {
  // Lazy: the controller can be started without building the popup, which is made when its view is
  // first needed.
  RegisterComponentInResourcesLazy<ChoicesPopupUIView>(
      map, "Choices/ChoicesPopupUIView",
      map.Get<PersistentUIView>().FullScreenOverlayUIContainer());
  map.Add<ChoicesPopupUIController>();
  map.Get<Starts>().Add<ChoicesPopupUIController>();
}

}  // namespace

Feature ChoicesDoor() {
  return {.application = InstallChoicesParts,
          .services = AddSettings<RemoteFacade<ChoicesCatalogSettings, "choicesCatalogSettings">>,
          .mapModels = InstallChoicesModels,
          .mapUiControllers = InstallChoicesPopup};
}
