/*
 * Hooks the camera into the program's scopes, from the longest lived to the map's. The application
 * part makes the component kinds known to the templates, the session part adds the one manager,
 * and the map part hands out that manager's camera and registers starts that set its bounds and
 * enable dragging.
 */
#include "base/feature.h"
#include "base/starts.h"
#include "camera/camera_manager.h"
#include "platform/engine/scene/templates.h"

namespace {

void InstallCameraParts(Scope& application) {
  application.Add<CameraBoundsDatabaseSettings>();

  // Templates must be in the scope already; this only adds to it.
  Templates& templates = application.Get<Templates>();
  templates.Register<CameraDrag>("CameraDrag");
  templates.RegisterAttribute<ShakeIn2D>("shakes");
  templates.Register<CameraBoundsManager>("CameraBoundsManager");
}

void InstallCameras(Scope& session) {
  session.Add<CameraManager>().As<ICameraManager>();
  session.Get<Starts>().Add<ICameraManager>(
      [](Scope& scope) { scope.Get<CameraManager>().Initialize(); });
}

void InstallCameraOnMap(Scope& views) {
  // The map's views get the manager's own camera here, not a second one.
  views.AddExisting<ICameraDrag>(views.Get<ICameraManager>().WorldCamera());

  Starts& starts = views.Get<Starts>();
  starts.Add<ICameraManager>([](Scope& scope) {
    scope.Get<ICameraManager>().SetCameraBounds(
        scope.Get<CameraBoundsDatabaseSettings>().GetCameraBounds(CameraBoundsId::Default));
  });
  starts.Add<Late<ICameraManager>>([](Scope& scope) { scope.Get<ICameraManager>().EnableDrag(); });
}

}  // namespace

Feature CameraDoor() {
  return {
      .application = InstallCameraParts, .session = InstallCameras, .mapViews = InstallCameraOnMap};
}
