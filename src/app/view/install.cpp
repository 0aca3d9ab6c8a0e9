/*
 * Makes the views of the loading screen known to the templates by name, and tells the
 * application's scope how to make those that others ask for. The fade is no view of its own making
 * but a part of the transitions manager, so asking for it brings the manager along. The version
 * validator hangs on the loading scene's canvas and can be made only while that scene is there.
 */
#include "app/view/install.h"

#include "app/view/fade_to_black_scene_transition.h"
#include "app/view/loading_scene.h"
#include "app/view/pause_manager_controller.h"
#include "app/view/privacy_consent_ui.h"
#include "app/view/unsaved_close_popup.h"
#include "app/view/version_validator_view.h"
#include "base/scope.h"
#include "platform/engine/scene/scenes.h"
#include "platform/engine/scene/stage.h"
#include "platform/engine/scene/templates.h"
#include "toolkit/view/scene_utils.h"
#include "toolkit/view/view_registration.h"

namespace {

// It ends with the scope, or with what it hangs on, whichever is first.
template <class T>
std::shared_ptr<T> ForScope(T& view) {
  // The deleter ignores the raw pointer, because the view may have gone with its parent by then.
  // It asks the Ref instead, and destroys the view through the engine rather than with delete.
  return std::shared_ptr<T>(&view, [ref = Ref<T>(view)](T*) { DestroyView(ref.Get()); });
}

std::shared_ptr<SceneTransitionsManager> MakeSceneTransitions(Scope& scope) {
  Object& root = scope.Get<Stage>().Root();
  auto& view = scope.Get<Templates>().Create<SceneTransitionsManager>(
      "Scenes/SceneTransitionsManager", root);
  // The fade has to outlast the very scene changes that it covers.
  scope.Get<Scenes>().KeepAcrossLoads(view.GetObject());
  return ForScope(view);
}

std::shared_ptr<VersionValidatorView> MakeVersionValidatorView(Scope& scope) {
  const Object* scene = scope.Get<Scenes>().Find("Loading");
  const LoadingScene* loading = scene ? FindRootObjectOfType<LoadingScene>(*scene) : nullptr;
  // A missing scene and a scene without a LoadingScene at its root end in the same error.
  if (!loading) throw InvalidOperationError("there is no loading screen to ask for an update");
  return ForScope(scope.Get<Templates>().Create<VersionValidatorView>("Popups/VersionValidatorView",
                                                                      loading->Canvas(), false));
}

}  // namespace

void InstallLoadingScreen(Scope& application) {
  Templates& templates = application.Get<Templates>();
  templates.Register<UnsavedClosePopup>("UnsavedClosePopup");
  templates.Register<PauseManagerView>("PauseManagerView");
  templates.Register<LoadingScene>("LoadingScene");
  templates.Register<ContextChangeTransition>("ContextChangeTransition");
  templates.Register<InitializationFailurePopupUIView>("InitializationFailurePopupUIView");
  templates.Register<LoadFreezeRestartPromptUIView>("LoadFreezeRestartPromptUIView");
  templates.Register<VersionValidatorView>("VersionValidatorView");
  templates.Register<PrivacyConsentUI>("PrivacyConsentUI");
  templates.Register<SceneTransitionsManager>("SceneTransitionsManager");
  templates.Register<FadeToBlackSceneTransition>("FadeToBlackSceneTransition");

  application.AddMadeBy<SceneTransitionsManager>(MakeSceneTransitions);
  application
      .AddMadeBy<FadeToBlackSceneTransition>([](Scope& scope) {
        auto& fade = scope.Get<SceneTransitionsManager>().FadeToBlack();
        // An aliasing pointer with an empty owner: it points at the fade but never destroys it,
        // since the fade belongs to the manager, which the scope holds already.
        return std::shared_ptr<FadeToBlackSceneTransition>(std::shared_ptr<void>(), &fade);
      })
      .As<IFadeToBlackSceneTransition>();
  application.AddMadeBy<VersionValidatorView>(MakeVersionValidatorView);
}
