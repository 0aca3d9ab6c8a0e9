/*
 * Fills the application scope with the singletons, the splash screen's settings and the bundle
 * manager, then registers two tags so that templates can name these components.
 */
#include "toolkit/view_install.h"

#include "base/scope.h"
#include "platform/engine/device.h"
#include "platform/engine/templates.h"
#include "toolkit/asset_bundle_manager.h"
#include "toolkit/object_pool.h"
#include "toolkit/splash_screen.h"

void InstallViews(Scope& application) {
  application.Add<SingletonComponents>();
  application.Add<SplashScreenSettings>();

  AssetBundleSettings bundles;
  const std::string& folder = application.Get<Device>().DataFolder();
  // Without a data folder the settings keep their own default.
  if (!folder.empty()) bundles.cacheFolder = folder + "/Bundles";
  application.Add<AssetBundleManager>().With(bundles);

  Templates& templates = application.Get<Templates>();
  templates.Register<SplashScreen>("SplashScreen");
  templates.Register<BasicPoolableObject>("BasicPoolableObject");
}
