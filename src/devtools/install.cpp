#include "base/feature.h"
#include "base/scope.h"
#include "devtools/debug_panel.h"
#include "devtools/debug_tasks.h"
#include "devtools/view/debug_panel_view.h"

// Whoever starts the game asks for the DebugPanelView, so that the panel can be opened.
static void InstallDebugPanel(Scope& application) {
  application.Add<DebugPanelModel>().As<IDebugOptionRegistry>();
  application.Add<DebugPanelView>();
  application.Add<DebugTasks>();
}

Feature DevtoolsDoor() { return {.application = InstallDebugPanel}; }
