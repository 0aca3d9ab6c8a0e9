/*
 * Plugs the surveys into the application as a Feature, with one function for each stage. The
 * templates go into the application scope, while models, controllers and the popup belong to the
 * map. The models are added in one stage and the controllers that need them in another.
 */
#include "base/feature.h"
#include "base/starts.h"
#include "config/add_settings.h"
#include "features/surveys/user_feedback_model.h"
#include "features/surveys/view/user_feedback_controller.h"
#include "persistence/game_session_data.h"
#include "toolkit/view/view_registration.h"
#include "ui/view/persistent_ui_view.h"

namespace {

void InstallSurveyTags(Scope& application) {
  Templates& templates = application.Get<Templates>();
  templates.Register<UserFeedbackUIView>("UserFeedbackUIView");
  templates.Register<UserFeedbackBadgeUIView>("UserFeedbackBadgeUIView");
}

void InstallSurveyModels(Scope& map) {
  // The model works on the session's own data, so what it marks is kept there. The pointer must be
  // set by now.
  map.Add<UserFeedbackModel>().WithExisting(*map.Get<GameSessionData>().userFeedbackData);
  map.Add<UserFeedbackBadgeModel>();
  map.Get<Starts>().Add<UserFeedbackModel>();
  // Started by its own step, which hands it to the badge manager.
  map.Get<Starts>().Add<UserFeedbackBadgeModel>([](Scope& scope) {
    scope.Get<IBadgeManagerModel>().RegisterBadge(scope.Get<UserFeedbackBadgeModel>());
  });
}

void InstallSurveyScreens(Scope& map) {
  RegisterComponentInResourcesLazy<UserFeedbackUIView>(
      map, "Surveys/UserFeedbackUIView", map.Get<PersistentUIView>().PopupsBehindTopbarContainer());
  map.Add<UserFeedbackController>();
  map.Add<UserFeedbackBadgeUIController>();
  map.Get<Starts>().Add<UserFeedbackController>();
  map.Get<Starts>().Add<UserFeedbackBadgeUIController>();
}

}  // namespace

Feature SurveysDoor() {
  return {.application = InstallSurveyTags,
          .services = AddSettings<RemoteUserFeedbackSettings>,
          .mapModels = InstallSurveyModels,
          .mapUiControllers = InstallSurveyScreens};
}
