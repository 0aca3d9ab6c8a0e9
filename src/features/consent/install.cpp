/*
 * Installs the tracking consent popup in three scopes: the application registers the view's
 * template, the services get the remote settings and the model behind its interface, and the
 * session gets the lazy view and its controller.
 */
#include "ads/app_tracking_transparency_model.h"
#include "base/feature.h"
#include "base/starts.h"
#include "config/add_settings.h"
#include "config/remote_facade.h"
#include "features/consent/app_tracking_transparency_ui.h"
#include "toolkit/view/view_registration.h"
#include "ui/view/persistent_ui_view.h"

using RemoteAppTrackingTransparencySettings =
    RemoteFacade<AppTrackingTransparencySettings, "appTrackingTransparencySettings">;

static void InstallConsent(Scope& services) {
  AddSettings<RemoteAppTrackingTransparencySettings>(services);
  services.Add<AppTrackingTransparencyModel>().As<IAppTrackingTransparencyModel>();
}

static void InstallConsentView(Scope& session) {
  // The view is made lazily, inside the popup container of the persistent UI.
  AddLazyView<AppTrackingTransparencyView>(
      session, "Popups/AppTrackingTransparencyUIView",
      [](Scope& scope) { return Ref(scope.Get<PersistentUIView>().PopupsContainer()); });
  session.Add<AppTrackingTransparencyController>();
  // Adding the controller alone connects nothing: its constructor only stores references, and
  // Initialize subscribes it to the model.
  session.Get<Starts>().Add<Late<IAppTrackingTransparencyModel>>(
      [](Scope& scope) { scope.Get<AppTrackingTransparencyController>().Initialize(); });
}

Feature ConsentDoor() {
  return {.application =
              [](Scope& application) {
                application.Get<Templates>().Register<AppTrackingTransparencyView>(
                    "AppTrackingTransparencyUIView");
              },
          .services = InstallConsent,
          .session = InstallConsentView};
}
