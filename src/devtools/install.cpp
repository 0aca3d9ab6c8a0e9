#include "devtools/install.h"

#include "base/scope.h"
#include "devtools/debug_panel.h"
#include "devtools/view/debug_panel_view.h"

void InstallDebugPanel(Scope& application) {
  application.Add<DebugPanelModel>().As<IDebugPanel>().As<IDebugOptionRegistry>();
  application.Add<DebugPanelView>();
}
