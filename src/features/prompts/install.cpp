/*
 * Wires the prompts into the application, layer by layer: view tags for the application, remote
 * settings among the services, then models and screens for the map. The models write into the
 * session data and the controllers listen to the models, so a model has to be started before its
 * controller.
 */
#include "base/feature.h"
#include "base/starts.h"
#include "config/add_settings.h"
#include "features/prompts/incentive_model.h"
#include "features/prompts/view/incentive_controllers.h"
#include "persistence/game_session_data.h"
#include "toolkit/view/view_registration.h"
#include "ui/view/persistent_ui_view.h"

namespace {

void InstallPromptTags(Scope& application) {
  Templates& templates = application.Get<Templates>();
  templates.Register<NotificationUIView>("NotificationUIView");
  templates.Register<ReviewIncentiveUIView>("ReviewIncentiveUIView");
  templates.Register<FeedbackIncentiveUIView>("FeedbackIncentiveUIView");
}

void InstallPromptSettings(Scope& services) {
  AddSettings<RemoteNotificationIncentiveSettings>(services);
  AddSettings<RemoteReviewIncentiveSettings>(services);
}

void InstallPromptModels(Scope& map) {
  auto& save = map.Get<GameSessionData>();
  // The session's own record is handed in, and the model writes the answer straight into it.
  map.Add<NotificationIncentiveModel>().WithExisting(*save.notificationIncentiveData);
  map.Add<ReviewIncentiveModel>().WithExisting(*save.reviewIncentiveData);
  map.Get<Starts>().Add<NotificationIncentiveModel>();
  map.Get<Starts>().Add<ReviewIncentiveModel>();
}

void InstallPromptScreens(Scope& map) {
  // All three popups share one parent, behind the top bar.
  Object& popups = map.Get<PersistentUIView>().PopupsBehindTopbarContainer();
  RegisterComponentInResourcesLazy<NotificationUIView>(map, "Prompts/NotificationUIView", popups);
  RegisterComponentInResourcesLazy<ReviewIncentiveUIView>(map, "Prompts/ReviewIncentiveUIView",
                                                          popups);
  RegisterComponentInResourcesLazy<FeedbackIncentiveUIView>(map, "Prompts/FeedbackIncentiveUIView",
                                                            popups);
  map.Add<NotificationIncentiveController>();
  // Not among the starts below: it has no Initialize and is opened by the review controller after
  // a no.
  map.Add<FeedbackIncentiveController>();
  map.Add<ReviewIncentiveController>();
  // Its Initialize reads the model's start flag, which is settled only by the model's own
  // Initialize.
  map.Get<Starts>().Add<NotificationIncentiveController>();
  map.Get<Starts>().Add<ReviewIncentiveController>();
}

}  // namespace

Feature PromptsDoor() {
  return {.application = InstallPromptTags,
          .services = InstallPromptSettings,
          .mapModels = InstallPromptModels,
          .mapUiControllers = InstallPromptScreens};
}
