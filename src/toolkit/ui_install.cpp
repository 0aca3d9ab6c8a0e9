/*
 * Adds the localization provider and the download service to the application's scope, then teaches
 * its templates the layout parts and four attributes, each tied to a component type.
 */
#include "toolkit/ui_install.h"

#include "base/scope.h"
#include "platform/engine/layout.h"
#include "platform/engine/templates.h"
#include "toolkit/http.h"
#include "toolkit/hyperlink_listener.h"
#include "toolkit/localization.h"
#include "toolkit/safe_area.h"
#include "toolkit/term_text.h"

void InstallUi(Scope& application) {
  application.Add<LocalizationProvider>().As<ILocalizationProvider>();
  application.Add<Http>();

  // Nothing here adds Templates, so the scope must be able to supply it.
  Templates& templates = application.Get<Templates>();
  InstallLayout(templates);
  templates.RegisterAttribute<TermText>("term");
  templates.RegisterAttribute<HyperlinkListener>("links");
  templates.RegisterAttribute<KeepInsideSafeArea>("safeArea");
  templates.RegisterAttribute<SafeAreaHeightAdjustment>("safeBottom");
}
