/*
 * Binds one implementation to each input and haptics interface in the application's scope, then
 * registers two components under the names that templates use. The scope has to be able to give
 * out Templates when this runs.
 */
#include "toolkit/input_install.h"

#include "base/scope.h"
#include "platform/engine/templates.h"
#include "toolkit/destroy_on_reload.h"
#include "toolkit/haptics.h"
#include "toolkit/input_module.h"
#include "toolkit/world_clickable.h"

void InstallInput(Scope& application) {
  application.Add<InputProvider>().As<IInputProvider>();
  application.Add<VantorelInputModule>().As<IVantorelInputModule>();
  application.Add<SilentHapticsDevice>().As<IHapticsDevice>();
  application.Add<HapticsManagerModel>().As<IHapticsManagerModel>();

  Templates& templates = application.Get<Templates>();
  templates.Register<WorldClickable>("WorldClickable");
  templates.RegisterAttribute<DestroyOnReload>("destroyOnReload");
}
